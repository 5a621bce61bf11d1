/*
 * Keeps a copy of what the modules show and paints one column for each from it. refresh() has to
 * run first, since size, hit test, flashing and painting all use that copy. While something
 * flashes, advance() works out which lamps and icons are on at a step, and paint() with the same
 * step draws them. keyRect() gives the place of a key to both paint() and keyAt(), so a click hits
 * what is drawn.
 */
#include "manager/graphics/simulator/modulePanels.h"

#include <QImage>
#include <QPainter>
#include <algorithm>

#include "manager/graphics/simulator/lamps.h"
#include "manager/graphics/simulator/simulatorLook.h"
#include "platform/simulator/moduleChain.h"

namespace {

constexpr int MARGIN = 16;
constexpr int KEY_WIDTH = 34, LAMP = 8, GAP = 6;
// From the left edge of the key: two lamps with their gaps end in an icon at 34 + 2 * 14 + 6 = 68
// and a label at 90. A row is then 222 pixels wide and a module 254.
constexpr int ICON_LEFT = KEY_WIDTH + 2 * (LAMP + GAP) + GAP, LABEL_LEFT = ICON_LEFT + 22;
constexpr int ROW_WIDTH = LABEL_LEFT + 128 + 4;
constexpr int WIDTH = MARGIN + ROW_WIDTH + MARGIN;
constexpr int BOTTOM_KEY = 28;

const LampPattern& patternShownBy(int lamp) {
    return lampPattern(patternOf(static_cast<LampRate>(lamp)));
}

bool showsIcon(const SimulatedModule::Key& key, int lampStep) {
    constexpr int FLASH_STEPS = 10;
    // With 10 steps per phase, steps 0 to 9 show a flashing icon, 10 to 19 hide it, and step 25
    // shows it again.
    return !key.flashes || lampStep / FLASH_STEPS % 2 == 0;
}

QRgb lightOf(const SimulatedModule::Face& face) {
    constexpr QRgb LIGHTS[] = {0x8A9388, 0xA9B8A4, 0xC2D3BB, 0xDAEAD2, 0xF0FFE8};
    // A level outside the table takes the nearest end: 7 is drawn like 4.
    return LIGHTS[std::clamp(face.light, 0, 4)];
}

void paintBits(QPainter& painter, QPoint corner, const SimulatedModule::Picture& picture, QRgb light) {
    if (picture.rows.empty())
        return;
    // Each row of pixels starts on a new byte, so 20 pixels take (20 + 7) / 8 = 3 bytes. The image
    // uses the bytes of `picture` without copying them, which is enough for drawing it at once.
    QImage image(picture.rows.data(), picture.width, picture.height, (picture.width + 7) / 8, QImage::Format_Mono);
    // A 0 bit has the colour of the lit display and a 1 bit is dark. The alpha byte is added
    // because the colours from lightOf() have none.
    image.setColorTable({0xFF000000 | light, 0xFF101010});
    painter.drawImage(corner, image);
}

}  // namespace

bool ModulePanels::refresh() {
    const unsigned changes = moduleChanges();
    // Equal counters save reading and comparing all faces. The counter is read before the faces,
    // so a change in between is noticed again by the next call.
    if (std::exchange(m_changes, changes) == changes)
        return false;
    auto faces = moduleDisplays();
    std::swap(faces, m_faces);
    // After the swap `faces` holds the old state. A counter that moved without a visible
    // difference therefore returns false.
    return faces != m_faces;
}

QSize ModulePanels::size() const {
    return {static_cast<int>(m_faces.size()) * WIDTH, m_height};
}

bool ModulePanels::isFlashing() const {
    return std::ranges::any_of(m_faces, [](const SimulatedModule::Face& face) {
        return std::ranges::any_of(face.keys, [](const SimulatedModule::Key& key) {
            return key.flashes || flashes(patternShownBy(key.lamps[0])) || flashes(patternShownBy(key.lamps[1]));
        });
    });
}

bool ModulePanels::advance(int lampStep) {
    std::vector<bool> lit;
    for (const SimulatedModule::Face& face : m_faces)
        for (const SimulatedModule::Key& key : face.keys) {
            for (const int lamp : key.lamps)
                lit.push_back(isLit(patternShownBy(lamp), lampStep));
            lit.push_back(showsIcon(key, lampStep));
        }
    // m_lit starts empty, so the first call with modules returns true. A different number of
    // modules changes the length and also counts as a change.
    std::swap(lit, m_lit);
    return lit != m_lit;
}

int ModulePanels::rowHeight() const {
    // The space left by both margins and the label key is shared equally; a remainder of the
    // division stays free at the bottom.
    return (m_height - 2 * MARGIN - BOTTOM_KEY) / SimulatedModule::KEYS;
}

QRect ModulePanels::keyRect(int module, int row) const {
    // Row KEYS, one past the last ordinary key, is the label key. For the second module the keys
    // start at x = 254 + 16 = 270.
    return {module * WIDTH + MARGIN, MARGIN + row * rowHeight(), KEY_WIDTH, rowHeight() - 4};
}

std::optional<ModuleKeyId> ModulePanels::keyAt(QPoint point) const {
    for (int module = 0; module < std::ssize(m_faces); ++module)
        for (int row = 0; row <= SimulatedModule::KEYS; ++row)
            if (keyRect(module, row).contains(point))
                return ModuleKeyId{module + 1, row < SimulatedModule::KEYS ? row + 1 : SimulatedModule::LABEL_KEY};
    return std::nullopt;
}

void ModulePanels::paint(QPainter& painter, int lampStep, std::optional<ModuleKeyId> pressedKey) const {
    for (int module = 0; module < std::ssize(m_faces); ++module) {
        const SimulatedModule::Face& face = m_faces[module];
        paintModuleBody(painter, {module * WIDTH + 4, 4, WIDTH - 8, m_height - 8});
        const QRect first = keyRect(module, 0);
        const QRect display(first.left() + ICON_LEFT - 4, first.top() - 2, ROW_WIDTH - ICON_LEFT + 8,
                            SimulatedModule::KEYS * rowHeight());
        // A module that is off or being tested has a dark display, and the loop below leaves out
        // its lamps, icons and labels. The keys themselves are drawn in either case.
        painter.fillRect(display, QColor(face.isOn && !face.isTested ? lightOf(face) : 0x2A2E2A));
        for (int row = 0; row <= SimulatedModule::KEYS; ++row) {
            const bool isLabelKey = row == SimulatedModule::KEYS;
            const ModuleKeyId key{module + 1, isLabelKey ? SimulatedModule::LABEL_KEY : row + 1};
            const QRect rect = keyRect(module, row);
            paintModuleKey(painter, rect, isLabelKey ? "Label" : "", pressedKey == key);
            if (!isLabelKey && face.isOn && !face.isTested)
                paintKey(painter, face, face.keys[row], rect, lampStep);
        }
    }
}

void ModulePanels::paintKey(QPainter& painter, const SimulatedModule::Face& face, const SimulatedModule::Key& key,
                            const QRect& rect, int lampStep) const {
    QRect lamp(rect.right() + GAP, rect.center().y() - LAMP / 2, LAMP, LAMP);
    paintLamp(painter, {0, Lamp::GREEN, lamp, isLit(patternShownBy(key.lamps[0]), lampStep)});
    // The standard kind gets only the green lamp. On the others the red one stands 14 pixels
    // further right.
    if (face.kind != SimulatedModule::standard)
        paintLamp(painter,
                  {0, Lamp::RED, lamp.translated(LAMP + GAP, 0), isLit(patternShownBy(key.lamps[1]), lampStep)});
    const auto icon = face.icons.find(key.icon);
    // A number without a picture in `icons` draws nothing.
    if (icon != face.icons.end() && showsIcon(key, lampStep))
        paintBits(painter, rect.topLeft() + QPoint(ICON_LEFT, 1), icon->second, lightOf(face));
    paintBits(painter, rect.topLeft() + QPoint(LABEL_LEFT, 0), key.label, lightOf(face));
}

/*
 * Draws the phone in a window and turns mouse and keyboard input into movements of its keys and
 * handset. Input goes out through moveKey() and moveHandset(). What the phone does comes back by
 * polling: showChanges() compares lamps, backlight and hook switch with the state last drawn, and
 * asks for a repaint of just the areas that differ. m_underMouse and m_onKeyboard record which
 * keys are down, and isHeld() joins the two, so that a key held by one of them is not pressed
 * again by the other.
 */
#include "manager/graphics/desk/deskWindow.h"

#include <QFocusEvent>
#include <QKeyEvent>
#include <QPainter>
#include <QPainterPath>
#include <algorithm>
#include <array>
#include <chrono>

#include "manager/graphics/desk/deskHand.h"
#include "manager/graphics/display/displayLayout.h"

namespace {

constexpr QRgb BODY = 0xFFE4E7EB;
constexpr QRgb EDGE = 0xFF9AA3AF;
constexpr QRgb KEY = 0xFFFFFFFF;
constexpr QRgb KEY_HELD = 0xFFBFD7F5;
constexpr QRgb INK = 0xFF20262E;
constexpr QRgb FAINT_INK = 0xFF69737F;
constexpr QRgb LAMP_OFF = 0xFFCBD0D6;
constexpr QRgb LAMP_RED = 0xFFE01E1E;
constexpr QRgb LAMP_GREEN = 0xFF12A637;

QFont fontOfSize(int pixels, bool bold = false) {
    QFont font;
    font.setPixelSize(pixels);
    font.setBold(bold);
    return font;
}

// Leaves its font and pen in the painter, so callers set their own pen before they draw lines.
void write(QPainter& painter, const QRect& area, int alignment, const QString& text, int size, QRgb colour = INK) {
    painter.setFont(fontOfSize(size));
    painter.setPen(QColor::fromRgb(colour));
    painter.drawText(area, alignment, text);
}

// A refusal while the phone is starting is ignored: the drawing follows the hook switch through
// showChanges(), not this click.
void toggleHandset() {
    moveHandset(Hook_GetState() == HOOK_ON ? HOOK_OFF : HOOK_ON);
}

bool isLineKey(KeyCode key) {
    return keyClass(key) == KEY_CLASS_LINE;
}

// A key of the PC, framed as on a keyboard.
void paintPcKey(QPainter& painter, const QRect& area, Qt::Alignment alignment, const QString& name) {
    constexpr int HEIGHT = 14, SIDES = 8;
    if (name.isEmpty())
        return;
    const QSize size(QFontMetrics(fontOfSize(10)).horizontalAdvance(name) + SIDES, HEIGHT);
    QRect frame({0, 0}, size);
    frame.moveCenter(area.center());
    if (alignment & Qt::AlignBottom)
        frame.moveBottom(area.bottom());
    painter.setPen(QPen(QColor::fromRgb(EDGE), 1));
    painter.setBrush(Qt::NoBrush);
    // Half a pixel inwards, the line of one pixel falls on whole pixels and stays sharp under
    // antialiasing.
    painter.drawRoundedRect(QRectF(frame).adjusted(0.5, 0.5, -0.5, -0.5), 3, 3);
    write(painter, frame, Qt::AlignCenter, name, 10, FAINT_INK);
}

QString modelName() {
    std::array<char, 5> name{};
    EepromGetEntry(EEPROM_MODEL, name);
    return name.data();
}

int lampStep() {
    const auto now = std::chrono::steady_clock::now().time_since_epoch();
    // Taken from the clock and not counted, so a late timer skips steps instead of slowing the
    // lamps, and all lamps share one phase. The remainder keeps the number within an int.
    return static_cast<int>(now / std::chrono::milliseconds(LAMP_STEP_MS) % (1 << 20));
}

}  // namespace

DeskWindow::DeskWindow(const DisplayLayout& display) : DeskWindow(deskLayout(display)) {}

// The base class is initialized first, so it reads the layout before that is moved into m_layout.
DeskWindow::DeskWindow(DeskLayout layout) : PictureWindow(layout.size, layout.display), m_layout(std::move(layout)) {
    setTitle("Phone " + modelName());
}

void DeskWindow::showChanges() {
    PictureWindow::showChanges();
    refreshLamps();
    if (const int backlight = lcdBacklight(); backlight != m_backlight) {
        m_backlight = backlight;
        update(m_layout.display);
    }
    if (const HookState hook = Hook_GetState(); hook != m_hook) {
        m_hook = hook;
        update(m_layout.handset);
    }
}

void DeskWindow::refreshLamps() {
    const int step = lampStep();
    bool flashing = false;
    for (DeskLamp& lamp : m_layout.lamps) {
        const LampPattern& pattern = lampPattern(GetLedPattern(lamp.led));
        // Before the comparison, because a flashing lamp that does not change in this step still
        // needs the timer.
        flashing |= flashes(pattern);
        if (isLit(pattern, step) == lamp.lit)
            continue;
        lamp.lit = !lamp.lit;
        update(lamp.place);
    }
    // The timer runs only while some lamp flashes, and 0 means that none is running. Without it,
    // showChanges() alone notices a change.
    if (flashing && m_blinkTimer == 0) {
        m_blinkTimer = startTimer(LAMP_STEP_MS, Qt::PreciseTimer);
    } else if (!flashing && m_blinkTimer != 0) {
        killTimer(m_blinkTimer);
        m_blinkTimer = 0;
    }
}

void DeskWindow::timerEvent(QTimerEvent*) {
    refreshLamps();
}

// --- Keys ---

const DeskKey* DeskWindow::keyAt(QPoint place) const {
    const auto key = std::ranges::find_if(m_layout.keys, [&](const DeskKey& k) { return k.place.contains(place); });
    return key == m_layout.keys.end() ? nullptr : &*key;
}

bool DeskWindow::isHeld(KeyCode key) const {
    return m_underMouse == key ||
           std::ranges::any_of(m_onKeyboard, [key](const auto& held) { return held.second == key; });
}

void DeskWindow::move(KeyCode key, bool pressed) {
    moveKey(key, pressed);
    // The key must be in the layout, since the found entry is dereferenced directly. The repaint
    // comes later and asks isHeld(), so callers also have to keep their record of held keys up to
    // date.
    update(std::ranges::find(m_layout.keys, key, &DeskKey::code)->place);
}

void DeskWindow::mousePressEvent(QMouseEvent* event) {
    if (event->button() != Qt::LeftButton)
        return;
    const QPoint place = event->position().toPoint();
    if (m_layout.handset.contains(place)) {
        toggleHandset();
    } else if (const DeskKey* key = keyAt(place); key && !isHeld(key->code)) {
        m_underMouse = key->code;
        move(key->code, true);
    }
}

void DeskWindow::mouseReleaseEvent(QMouseEvent* event) {
    if (event->button() != Qt::LeftButton || !m_underMouse)
        return;
    // The key that went down, not the one now under the pointer: after a drag away from it, it
    // would otherwise stay down.
    const KeyCode key = *m_underMouse;
    m_underMouse.reset();
    move(key, false);
}

void DeskWindow::keyPressEvent(QKeyEvent* event) {
    // Repetition is left out, so the phone sees one long press.
    if (event->isAutoRepeat())
        return;
    if (event->key() == Qt::Key_Space) {
        toggleHandset();
        return;
    }
    // The number pad's Enter counts as Return, which is the one in the layout.
    const int wanted = event->key() == Qt::Key_Enter ? Qt::Key_Return : event->key();
    const auto key = std::ranges::find(m_layout.keys, wanted, &DeskKey::pcKey);
    // While the 1 of the upper row is held, the number pad's 1 is not recorded, so its release
    // changes nothing.
    if (key == m_layout.keys.end() || isHeld(key->code))
        return;
    m_onKeyboard[event->nativeScanCode()] = key->code;
    move(key->code, true);
}

// By its place, since "*" comes up as "8" when the shift key comes up first.
void DeskWindow::keyReleaseEvent(QKeyEvent* event) {
    // Some platforms also send releases during repetition, when the key is in fact still down.
    const auto held = event->isAutoRepeat() ? m_onKeyboard.end() : m_onKeyboard.find(event->nativeScanCode());
    if (held == m_onKeyboard.end())
        return;
    const KeyCode key = held->second;
    m_onKeyboard.erase(held);
    move(key, false);
}

// Another window hears of what comes up now.
void DeskWindow::focusOutEvent(QFocusEvent*) {
    // Emptied before the keys come up: a release that still arrives finds nothing and does not
    // send the key up twice.
    for (const auto& [place, key] : std::exchange(m_onKeyboard, {}))
        move(key, false);
}

// --- Painting ---

void DeskWindow::paintEvent(QPaintEvent* event) {
    const QRegion& region = event->region();
    QPainter painter(this);
    painter.setClipRegion(region);
    // A change within the display leaves the body, keys and lamps alone, which spares their
    // drawing when only the picture is new.
    if (!m_layout.display.contains(region.boundingRect())) {
        painter.setRenderHint(QPainter::Antialiasing);
        paintBody(painter);
        if (region.intersects(m_layout.handset))
            paintHandset(painter);
        for (const DeskKey& key : m_layout.keys)
            if (region.intersects(key.place))
                paintKey(painter, key);
        for (const DeskLamp& lamp : m_layout.lamps)
            if (region.intersects(lamp.place))
                paintLamp(painter, lamp);
    }
    paintPicture(painter, region);
    constexpr int FULL_LIGHT = 7, DARKEST = 180;
    // Dims the picture with black: backlight 7 gives an alpha of 0, 3 gives 4 * 180 / 7 = 102, and
    // 0 gives 180 of 255, at which the picture still shows through.
    painter.fillRect(m_layout.display, QColor(0, 0, 0, (FULL_LIGHT - m_backlight) * DARKEST / FULL_LIGHT));
}

void DeskWindow::paintBody(QPainter& painter) {
    painter.fillRect(QRect({0, 0}, m_layout.size), QColor::fromRgb(BODY));
    painter.fillRect(m_layout.display.adjusted(-4, -4, 4, 4), QColor::fromRgb(INK));
    const QRect top(m_layout.handset.left(), 0, m_layout.size.width(), m_layout.handset.top());
    write(painter, top, Qt::AlignLeft | Qt::AlignVCenter, modelName(), 15, FAINT_INK);
    write(painter, m_layout.hint, Qt::AlignCenter,
          "Click the keys, or press on your keyboard what is framed on them. Digits and arrows work, too.", 12,
          FAINT_INK);
}

void DeskWindow::paintHandset(QPainter& painter) {
    const bool lifted = m_hook == HOOK_OFF;
    const QRect cradle = m_layout.handset;
    painter.setPen(QPen(QColor::fromRgb(EDGE), 1));
    painter.setBrush(QColor::fromRgb(lifted ? KEY_HELD : KEY));
    painter.drawRoundedRect(cradle, 8, 8);

    const QRect text = cradle.adjusted(0, cradle.height() - 52, 0, -8);
    write(painter, text, Qt::AlignHCenter | Qt::AlignTop, lifted ? "Hang up" : "Lift", 14);
    paintPcKey(painter, text, Qt::AlignHCenter | Qt::AlignBottom, "Space");

    constexpr int LONGEST = 280;
    QRect shape = cradle.adjusted(20, 18, -20, -66);
    // Cuts what exceeds LONGEST in equal halves from top and bottom. A cradle 466 high leaves 382,
    // which loses 51 at either end and becomes 280.
    shape.adjust(0, std::max(0, shape.height() - LONGEST) / 2, 0, -std::max(0, shape.height() - LONGEST) / 2);
    const int ear = std::min(64, shape.height() / 3);
    QPainterPath handset;
    // The grip overlaps both ears, where the default odd-even rule would leave holes.
    handset.setFillRule(Qt::WindingFill);
    handset.addRoundedRect(QRectF(shape.left(), shape.top(), shape.width(), ear), 14, 14);
    handset.addRoundedRect(QRectF(shape.left(), shape.bottom() - ear, shape.width(), ear), 14, 14);
    handset.addRoundedRect(QRectF(shape.left(), shape.top() + 8, shape.width() * 0.55, shape.height() - 16), 12, 12);
    if (lifted) {
        painter.setPen(QPen(QColor::fromRgb(EDGE), 1.5, Qt::DashLine));
        painter.setBrush(Qt::NoBrush);
    } else {
        painter.setPen(Qt::NoPen);
        painter.setBrush(QColor::fromRgb(INK));
    }
    // simplified() merges the three shapes, so the dashed outline has no lines inside.
    painter.drawPath(handset.simplified());
}

void DeskWindow::paintKey(QPainter& painter, const DeskKey& key) {
    painter.setPen(QPen(QColor::fromRgb(EDGE), 1));
    painter.setBrush(QColor::fromRgb(isHeld(key.code) ? KEY_HELD : KEY));
    painter.drawRoundedRect(QRectF(key.place).adjusted(0.5, 0.5, -0.5, -0.5), 5, 5);

    const QRect inside = key.place.adjusted(4, 2, -4, -3);
    if (key.label.isEmpty()) {
        // Two lamps of 8 pixels, each with a gap of 1, take 18 at the right; the name is centred
        // in the rest.
        const int lamps = isLineKey(key.code) ? 18 : 0;
        paintPcKey(painter, inside.adjusted(0, 0, -lamps, 0), Qt::AlignCenter, key.pcKeyName);
        return;
    }
    const bool alone = key.letters.isEmpty() && key.pcKeyName.isEmpty();
    write(painter, inside, Qt::AlignHCenter | (alone ? Qt::AlignVCenter : Qt::AlignTop), key.label,
          key.label.size() > 1 ? 12 : 16);
    // The letters and the PC key's name share the bottom edge, so a key can have only one of them
    // without overlap.
    write(painter, inside, Qt::AlignHCenter | Qt::AlignBottom, key.letters, 10, FAINT_INK);
    paintPcKey(painter, inside, Qt::AlignHCenter | Qt::AlignBottom, key.pcKeyName);
}

void DeskWindow::paintLamp(QPainter& painter, const DeskLamp& lamp) {
    const QRgb colour = lamp.colour == Lamp::RED ? LAMP_RED : LAMP_GREEN;
    painter.setPen(Qt::NoPen);
    painter.setBrush(QColor::fromRgb(lamp.lit ? colour : LAMP_OFF));
    // On a lamp of 8 pixels these corners nearly make a circle, while the ringer's wide lamp
    // becomes a bar.
    painter.drawRoundedRect(lamp.place, 3.5, 3.5);
}

#include "manager/graphics/simulator/simulatorWindow.h"

#include <QFocusEvent>
#include <QGuiApplication>
#include <QKeyEvent>
#include <QPainter>
#include <algorithm>
#include <array>
#include <chrono>

#include "manager/data/setting.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/simulator/simulatorInput.h"
#include "manager/graphics/simulator/simulatorLook.h"
#include "platform/simulator/moduleChain.h"

namespace {

void toggleHandset() {
    moveHandset(Hook_GetState() == HOOK_ON ? HOOK_OFF : HOOK_ON);
}

QString modelName() {
    std::array<char, 5> name{};
    EepromGetEntry(EEPROM_MODEL, name);
    return name.data();
}

int lampStep() {
    const auto now = std::chrono::steady_clock::now().time_since_epoch();
    return static_cast<int>(now / std::chrono::milliseconds(LAMP_STEP_MS) % (1 << 20));
}

}  // namespace

SimulatorWindow::SimulatorWindow(const DisplayLayout& display) : SimulatorWindow(simulatorLayout(display)) {}

SimulatorWindow::SimulatorWindow(SimulatorLayout layout)
    : PictureWindow(layout.size, layout.display, layout.magnification),
      m_layout(std::move(layout)),
      m_modules(m_layout.size.height()) {
    setTitle("Phone " + modelName());
}

void SimulatorWindow::updateTitle() {
    const std::string extension = setting<eDATA_NVPHONEXT>();
    if (std::exchange(m_extension, extension) != extension)
        setTitle("Phone " + modelName() +
                 (extension.empty() ? "" : ", extension " + QString::fromStdString(extension)));
}

void SimulatorWindow::showChanges() {
    PictureWindow::showChanges();
    refreshModules();
    refreshLamps();
    updateTitle();
    if (const int backlight = lcdBacklight(); backlight != m_backlight) {
        m_backlight = backlight;
        update(m_layout.display);
    }
    if (const HookState hook = Hook_GetState(); hook != m_hook) {
        m_hook = hook;
        update(handsetArea(m_layout));
    }
}

// The window grows with each module. An offscreen window keeps its size, since Qt would log a warning for each change.
void SimulatorWindow::refreshModules() {
    const QSize before = m_modules.size();
    if (!m_modules.refresh())
        return;
    if (m_modules.size() != before && QGuiApplication::platformName() != "offscreen") {
        const QSize whole = m_layout.size + QSize(m_modules.size().width(), 0);
        setMinimumSize({});
        setMaximumSize(whole);
        setMinimumSize(whole);
        resize(whole);
    }
    update(moduleArea());
}

void SimulatorWindow::refreshLamps() {
    const int step = lampStep();
    bool flashing = m_modules.isFlashing();
    if (m_modules.advance(step))
        update(moduleArea());
    for (SimulatorLamp& lamp : m_layout.lamps) {
        const LampPattern& pattern = lampPattern(GetLedPattern(lamp.led));
        flashing |= flashes(pattern);
        if (isLit(pattern, step) == lamp.lit)
            continue;
        lamp.lit = !lamp.lit;
        update(glowOf(lamp));
    }
    if (flashing && m_blinkTimer == 0) {
        m_blinkTimer = startTimer(LAMP_STEP_MS, Qt::PreciseTimer);
    } else if (!flashing && m_blinkTimer != 0) {
        killTimer(m_blinkTimer);
        m_blinkTimer = 0;
    }
}

void SimulatorWindow::timerEvent(QTimerEvent*) {
    refreshLamps();
}

// --- Keys ---

const SimulatorKey* SimulatorWindow::keyAt(QPoint point) const {
    const auto key = std::ranges::find_if(m_layout.keys, [&](const SimulatorKey& k) { return k.rect.contains(point); });
    return key == m_layout.keys.end() ? nullptr : &*key;
}

bool SimulatorWindow::isPressed(KeyCode key) const {
    return m_keyPressedByMouse == key ||
           std::ranges::any_of(m_keysPressedByKeyboard, [key](const auto& pressed) { return pressed.second == key; });
}

void SimulatorWindow::setPressed(KeyCode key, bool pressed) {
    setKeyPressed(key, pressed);
    update(std::ranges::find(m_layout.keys, key, &SimulatorKey::code)->rect);
}

void SimulatorWindow::togglePcKeys() {
    m_showsPcKeys = !m_showsPcKeys;
    update();
}

void SimulatorWindow::mousePressEvent(QMouseEvent* event) {
    if (event->button() != Qt::LeftButton)
        return;
    const QPoint point = event->position().toPoint();
    if (const auto onModule = m_modules.keyAt(point - moduleArea().topLeft())) {
        m_pressedModuleKey = onModule;
        pressModule(onModule->module, onModule->key);
    } else if (m_layout.handset.contains(point)) {
        toggleHandset();
    } else if (m_layout.hint.contains(point)) {
        togglePcKeys();
    } else if (const SimulatorKey* key = keyAt(point); key && !isPressed(key->code)) {
        m_keyPressedByMouse = key->code;
        setPressed(key->code, true);
    }
}

void SimulatorWindow::mouseReleaseEvent(QMouseEvent* event) {
    if (event->button() == Qt::LeftButton && std::exchange(m_pressedModuleKey, std::nullopt))
        update(moduleArea());
    if (event->button() != Qt::LeftButton || !m_keyPressedByMouse)
        return;
    const KeyCode key = *m_keyPressedByMouse;
    m_keyPressedByMouse.reset();
    setPressed(key, false);
}

void SimulatorWindow::keyPressEvent(QKeyEvent* event) {
    if (event->isAutoRepeat())
        return;
    if (event->key() == Qt::Key_Space)
        return toggleHandset();
    if (event->key() == Qt::Key_Question)
        return togglePcKeys();
    const int wanted = event->key() == Qt::Key_Enter ? Qt::Key_Return : event->key();
    const auto key = std::ranges::find(m_layout.keys, wanted, &SimulatorKey::pcKey);
    if (key == m_layout.keys.end() || isPressed(key->code))
        return;
    m_keysPressedByKeyboard[event->nativeScanCode()] = key->code;
    setPressed(key->code, true);
}

// Finds the key by its scan code, since "*" is released as "8" if the shift key is released first.
void SimulatorWindow::keyReleaseEvent(QKeyEvent* event) {
    const auto pressed =
        event->isAutoRepeat() ? m_keysPressedByKeyboard.end() : m_keysPressedByKeyboard.find(event->nativeScanCode());
    if (pressed == m_keysPressedByKeyboard.end())
        return;
    const KeyCode key = pressed->second;
    m_keysPressedByKeyboard.erase(pressed);
    setPressed(key, false);
}

// Releases all keys, since another window will receive their release events.
void SimulatorWindow::focusOutEvent(QFocusEvent*) {
    for (const auto& [scanCode, key] : std::exchange(m_keysPressedByKeyboard, {}))
        setPressed(key, false);
}

// --- Painting ---

void SimulatorWindow::paintEvent(QPaintEvent* event) {
    const QRegion& region = event->region();
    QPainter painter(this);
    painter.setClipRegion(region);
    if (!m_layout.display.contains(region.boundingRect())) {
        painter.setRenderHint(QPainter::Antialiasing);
        paintBody(painter, m_layout, modelName());
        if (region.intersects(handsetArea(m_layout)))
            paintHandset(painter, m_layout.handset, m_hook == HOOK_OFF);
        for (const SimulatorKey& key : m_layout.keys)
            if (region.intersects(key.rect))
                paintKey(painter, key, isPressed(key.code));
        for (const SimulatorLamp& lamp : m_layout.lamps)
            if (region.intersects(glowOf(lamp)))
                paintLamp(painter, lamp);
        if (m_showsPcKeys)
            paintPcKeys(painter, m_layout);
    }
    if (region.intersects(moduleArea())) {
        painter.translate(moduleArea().topLeft());
        m_modules.paint(painter, lampStep(), m_pressedModuleKey);
        painter.resetTransform();
    }
    paintPicture(painter, region);
    constexpr int FULL_LIGHT = 7, DARKEST = 180;
    painter.fillRect(m_layout.display, QColor(0, 0, 0, (FULL_LIGHT - m_backlight) * DARKEST / FULL_LIGHT));
}

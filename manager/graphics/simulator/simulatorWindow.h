// The window of a phone that runs on a PC. It shows the phone with its display, keys, lamps and handset, and is
// operated by mouse and keyboard.
#pragma once

#include <map>
#include <optional>

#include "manager/graphics/simulator/modulePanels.h"
#include "manager/graphics/simulator/simulatorLayout.h"
#include "manager/graphics/surface/pictureWindow.h"
#include "platform/board/board.h"

class SimulatorWindow : public PictureWindow {
public:
    explicit SimulatorWindow(const DisplayLayout& display);

    // Repaints what has changed since the last call: the display, the lamps, the handset and the modules.
    void showChanges() override;

protected:
    void paintEvent(QPaintEvent* event) override;
    void timerEvent(QTimerEvent* event) override;
    void mousePressEvent(QMouseEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    void keyReleaseEvent(QKeyEvent* event) override;
    void focusOutEvent(QFocusEvent* event) override;

private:
    explicit SimulatorWindow(SimulatorLayout layout);

    const SimulatorKey* keyAt(QPoint point) const;  // nullptr if there is no key
    bool isPressed(KeyCode key) const;              // by the mouse or the keyboard
    void setPressed(KeyCode key, bool pressed);     // presses or releases a key of the phone, and repaints it
    void refreshLamps();
    void updateTitle();  // shows the extension in the title, since several phones may run on one PC
    void refreshModules();
    QRect moduleArea() const { return {QPoint(m_layout.size.width(), 0), m_modules.size()}; }
    void togglePcKeys();  // shows or hides the names of the PC keys on the phone's keys

    SimulatorLayout m_layout;
    ModulePanels m_modules;
    std::optional<ModuleKeyId> m_pressedModuleKey;
    std::optional<KeyCode> m_keyPressedByMouse;
    std::map<quint32, KeyCode> m_keysPressedByKeyboard;  // by the scan code of the PC key
    bool m_showsPcKeys = false;
    // As currently shown in the window.
    int m_backlight = 0;
    std::string m_extension;
    HookState m_hook = HOOK_ON;
    int m_blinkTimer = 0;  // a Qt timer; 0 if no lamp flashes
};

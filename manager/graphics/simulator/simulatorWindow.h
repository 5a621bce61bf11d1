// The window of a phone that runs on a PC. It shows the whole phone with display, keys, lamps and handset, which the
// user operates by mouse and keyboard.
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

    // Paints what has changed on the phone since the last call: on its display, its lamps, its handset and its modules.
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

    const SimulatorKey* keyAt(QPoint place) const;  // null: there is no key
    bool isHeld(KeyCode key) const;                 // by the mouse or the keyboard
    void move(KeyCode key, bool pressed);           // presses or releases a key of the phone
    void refreshLamps();
    void nameUser();  // puts the extension into the window's title
    void refreshModules();
    QRect moduleArea() const { return {QPoint(m_layout.size.width(), 0), m_modules.size()}; }
    void togglePcKeys();  // shows on the phone's keys which keys of the PC press them, or no longer

    SimulatorLayout m_layout;
    ModulePanels m_modules;
    std::optional<ModuleKeyPlace> m_heldOnModule;
    std::optional<KeyCode> m_underMouse;      // the phone's key that the mouse presses
    std::map<quint32, KeyCode> m_onKeyboard;  // the phone's keys that the PC's keyboard presses, by the PC's scan codes
    bool m_showsPcKeys = false;
    // What the window shows now.
    int m_backlight = 0;
    std::string m_extension;
    HookState m_hook = HOOK_ON;
    int m_blinkTimer = 0;  // a Qt timer; 0: no lamp flashes
};

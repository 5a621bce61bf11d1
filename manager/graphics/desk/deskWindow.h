// A whole phone in a window on a desk: display, keys, lamps and handset, for mouse and keyboard.
#pragma once

#include <map>
#include <optional>

#include "manager/graphics/desk/deskLayout.h"
#include "manager/graphics/desk/modulePanels.h"
#include "manager/graphics/surface/pictureWindow.h"
#include "platform/board/board.h"

class DeskWindow : public PictureWindow {
public:
    explicit DeskWindow(const DisplayLayout& display);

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
    explicit DeskWindow(DeskLayout layout);

    const DeskKey* keyAt(QPoint place) const;
    bool isHeld(KeyCode key) const;
    void move(KeyCode key, bool pressed);
    void refreshLamps();
    void nameUser();
    void refreshModules();
    QRect moduleArea() const { return {QPoint(m_layout.size.width(), 0), m_modules.size()}; }
    void togglePcKeys();

    DeskLayout m_layout;
    ModulePanels m_modules;
    std::optional<ModuleKeyPlace> m_heldOnModule;
    std::optional<KeyCode> m_underMouse;      // held by the mouse
    std::map<quint32, KeyCode> m_onKeyboard;  // held by a key of the PC, by its place on the keyboard
    bool m_showsPcKeys = false;
    int m_backlight = 0;
    std::string m_extension;
    HookState m_hook = HOOK_ON;
    int m_blinkTimer = 0;  // 0: no lamp flashes
};

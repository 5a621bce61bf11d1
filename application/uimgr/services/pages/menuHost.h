// The menu of one application. It owns the screens, knows which one is shown, and hands keys and messages to them.
//
// A screen can lay another one over itself, such as the page on which a value is typed. The upper one is then current,
// until it goes back.
#pragma once

#include <map>
#include <memory>
#include <span>

#include "application/uimgr/services/pages/menuScreen.h"
#include "application/uimgr/services/pages/menuView.h"
#include "core/messages/applicationIds.h"

struct MenuScreenRow {
    ScreenId id;
    ScreenId parent;                        // the screen to which "Back" leads
    std::unique_ptr<MenuScreen> (*make)();  // must not return null
};

class MenuHost {
public:
    // The rows must live as long as the host. In a call centre, `agentTitle` makes the title line, which then shows the
    // work state of the agent; null: the pages show their own titles.
    MenuHost(UiAppId application, std::span<const MenuScreenRow> rows, MenuView::AgentTitle agentTitle = nullptr);

    // --- For the task of the application ---
    bool handle(const TaskMessage& message);  // every screen gets the message; false: none knows it
    void handleKey(int key);                  // the current screen handles the key; a click or an error tone sounds
    void reloadSettings();                    // the screens of all rows apply and show their stored settings
    void display();                           // draws the current screen. Call it after each key and each message.

    // --- For the application and its screens ---
    MenuScreen* screen(ScreenId id) const;  // null: no row has this id
    // The uppermost open screen, also while another application has the display; null: no screen is open.
    MenuScreen* current() const { return m_over.empty() ? screen(m_current) : m_over.back().screen.get(); }
    // The id of the open screen from the rows, also while others lie over it. ScreenId(): none is open.
    ScreenId currentId() const { return m_current; }
    void showScreen(ScreenId id);  // closes all open screens, and opens this one. ScreenId(): opens none.
    void openOnTop(std::unique_ptr<MenuScreen> screen);  // shows the screen over the current one, which stays open
    void showParentScreen();  // goes back: to the screen below the current one, or else to the `parent` of its row
    MenuView& view() { return m_view; }
    void actOnSelection();                  // does what OK does
    void refuseKey() { m_refused = true; }  // the present key gives an error tone instead of a click
    // True: digits go to the editor; false: they dial. When the phone goes off hook, digits dial until it is on hook
    // again, or until the next holdDialPad(true).
    void holdDialPad(bool hold);

private:
    struct Layer {
        std::unique_ptr<MenuScreen> screen;
        int rowBelow;  // the selected row of the screen below, which is selected again afterwards
    };

    void claimDialPad(bool claim);
    void removeLayer();
    void handleUsualKey(int key);

    const UiAppId m_application;
    const std::span<const MenuScreenRow> m_rows;
    MenuView m_view;
    std::map<ScreenId, std::unique_ptr<MenuScreen>> m_screens;
    ScreenId m_current;
    std::vector<Layer> m_over;  // the screens over the current one, from below
    // Closed screens, kept until another page is drawn: the present page may still use them.
    std::vector<std::unique_ptr<MenuScreen>> m_ended;
    bool m_refused = false;
    bool m_wantsDialPad = false;  // an editor is open
    bool m_holdsDialPad = false;
};

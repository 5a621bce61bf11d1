// The menu of one application. Owns the screens, tracks which one is shown, and passes keys and messages to them.
//
// A screen can open another one on top of itself, such as the page for typing a value, which is then the current screen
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
    ScreenId parent;                        // the screen that "Back" opens
    std::unique_ptr<MenuScreen> (*make)();  // must not return nullptr
};

class MenuHost {
public:
    // `rows` must outlive the host. In a call centre, `makeAgentTitle` creates the title line, which then shows the
    // agent's work state; with nullptr, the pages always show their own titles.
    MenuHost(UiAppId application, std::span<const MenuScreenRow> rows,
             MenuView::MakeAgentTitle makeAgentTitle = nullptr);

    // --- For the task of the application ---
    bool handle(const TaskMessage& message);  // passes the message to all screens; returns false if none knows it
    void handleKey(int key);                  // passes the key to the current screen; plays a click or an error tone
    void reloadSettings();                    // calls MenuScreen::reloadSettings() for the screens of all rows
    void display();                           // draws the current screen. Call after each key and each message

    // --- For the application and its screens ---
    MenuScreen* screen(ScreenId id) const;  // returns nullptr if no row has this id
    // Returns the topmost open screen, also while another application has the display, or nullptr if none is open.
    MenuScreen* current() const { return m_layers.empty() ? screen(m_current) : m_layers.back().screen.get(); }
    // Returns the id of the open screen from the rows, also while others are on top of it, or ScreenId() if none is
    // open.
    ScreenId currentId() const { return m_current; }
    void showScreen(ScreenId id);  // closes all open screens, and opens this one. ScreenId() opens none
    void openOnTop(std::unique_ptr<MenuScreen> screen);  // keeps the current screen open below the new one
    void showParentScreen();  // goes back to the screen below the current one, or else to the `parent` of its row
    MenuView& view() { return m_view; }
    void actOnSelection();                     // does the same as the OK key
    void refuseKey() { m_keyRefused = true; }  // the current key plays an error tone instead of a click
    // Makes digits go to the editor (true) or dial (false). When the phone goes off hook, digits dial until it is on
    // hook again or the next holdDialPad(true).
    void holdDialPad(bool hold);

private:
    struct Layer {
        std::unique_ptr<MenuScreen> screen;
        int rowBelow;  // the selected row of the screen below, to be restored
    };

    void claimDialPad(bool claim);
    void removeLayer();
    void handleDefaultKey(int key);

    const UiAppId m_application;
    const std::span<const MenuScreenRow> m_rows;
    MenuView m_view;
    std::map<ScreenId, std::unique_ptr<MenuScreen>> m_screens;
    ScreenId m_current;
    std::vector<Layer> m_layers;  // the screens on top of `m_current`, the topmost last
    // Closed screens, kept until another page is drawn, since the current page may still use them.
    std::vector<std::unique_ptr<MenuScreen>> m_closedScreens;
    bool m_keyRefused = false;
    bool m_wantsDialPad = false;  // an editor is open
    bool m_holdsDialPad = false;
};

// The main list, which the Menu key opens. An administrator can replace it with a list that includes links to web
// pages, which the phone downloads from a web server at each login (manager/data/adminMenu.h).
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"
#include "manager/data/adminMenu.h"

struct MenuEntry {
    // What the entry opens. `pictures` starts the screen saver with the user's pictures. `greetings` are recorded by
    // call-centre agents for callers. The numbers 1 to 6 are used in the administrator's file.
    enum Type { webLink = 1, settings, logOut, about, guestLogin, pictures, greetings, browser, network, vpn };

    Type type;
    std::string url;       // of a webLink
    std::u16string label;  // of a webLink; if empty, the phone shows a default text
};

// Returns the list for an administrator's menu: the home page, unless `homePage` is empty, then the menu's entries, and
// then those of the types 2 to 7 that it lacks. Returns an empty list if the menu has no valid link; the phone then
// shows its own list.
std::vector<MenuEntry> administeredEntries(const AdminMenu& menu, const std::string& homePage);

class CAMainMenu : public MenuScreen {
public:
    MenuPage buildLines() override;
    bool controlScreen(int key) override;              // left and right open the settings, if the list has them
    bool handle(const TaskMessage& message) override;  // loads the administrator's list when it has been downloaded

    static bool isAdministered() { return !administered.empty(); }  // returns true for an administrator's list

private:
    std::vector<MenuEntry> shownEntries() const;
    bool isShown(MenuEntry::Type type) const;
    MenuRow rowOf(const MenuEntry& entry);

    static inline std::vector<MenuEntry> administered;
};

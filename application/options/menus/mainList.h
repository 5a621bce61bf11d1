// The main list, which the Menu key opens. An administrator can replace the phone's own list by one with links to web
// pages. The phone fetches that list from a web server at each login (manager/data/adminMenu.h).
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"
#include "manager/data/adminMenu.h"

struct MenuEntry {
    // What the entry opens. `pictures` starts the screen saver with the user's pictures. `greetings` are what an agent
    // of a call centre records for callers. The administrator's file uses the numbers 1 to 6.
    enum Type { webLink = 1, settings, logOut, about, guestLogin, pictures, greetings, browser, network, vpn };

    Type type;
    std::string url;       // of a webLink
    std::u16string label;  // of a webLink; empty: the phone shows a text of its own
};

// Makes the list for an administrator's menu: the home page, unless `homePage` is empty, then the menu's entries, then
// those of the types 2 to 7 that it lacks. Empty: the menu has no usable link, so the phone shows its own list.
std::vector<MenuEntry> administeredEntries(const AdminMenu& menu, const std::string& homePage);

class CAMainMenu : public MenuScreen {
public:
    MenuPage buildLines() override;
    bool controlScreen(int key) override;              // left and right lead to the settings, if the list has them
    bool handle(const TaskMessage& message) override;  // uses the administrator's list when it has come

    static bool isAdministered() { return !administered.empty(); }  // the list is an administrator's

private:
    std::vector<MenuEntry> shownEntries() const;
    bool isShown(MenuEntry::Type type) const;
    MenuRow rowOf(const MenuEntry& entry);

    static inline std::vector<MenuEntry> administered;
};

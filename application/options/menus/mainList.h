// The list that the Menu key opens: the phone's own, or the administrator's.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"
#include "manager/data/adminMenu.h"

struct MenuEntry {
    // The first six are the numbers of the administrator's file.
    enum Type { webLink = 1, settings, logOut, about, guestLogin, pictures, greetings, browser, network, vpn };

    Type type;
    std::string url;
    std::u16string label;
};

// Behind a link to the home page, if there is one. Empty without any usable link: then the phone's own list stays.
std::vector<MenuEntry> administeredEntries(const AdminMenu& menu, const std::string& homePage);

class CAMainMenu : public MenuScreen {
public:
    MenuPage buildLines() override;
    bool controlScreen(int key) override;
    bool take(const TaskMessage& message) override;

    static bool isAdministered() { return !administered.empty(); }

private:
    std::vector<MenuEntry> shownEntries() const;
    bool isShown(MenuEntry::Type type) const;
    MenuRow rowOf(const MenuEntry& entry);

    static inline std::vector<MenuEntry> administered;
};

// The main menu that an administrator can define for their phones in place of the usual one. The phone gets it after
// each login from the web server that AMADMIN names, and deletes it at the next start. A menu without any web page that
// has a label and a URL is ignored. Items that the menu leaves out follow at its end.
#pragma once

#include <array>
#include <optional>
#include <string>

struct AdminMenuItem {
    // What the item opens. 1: a web page; 2: the settings; 3: the log-off; 4: facts about the phone; 5: the login for
    // guests; 6: the pictures of the screen saver. 0: there is no item in this place.
    int type = 0;
    std::string data;      // the URL of a web page, at most 255 characters
    std::u16string label;  // of a web page, at most 16 characters; other items have the phone's own texts
    int icon = 0;          // 1 to 25; 0: none. The phone does not show it

    bool operator==(const AdminMenuItem&) const = default;
};
using AdminMenu = std::array<AdminMenuItem, 12>;

std::optional<AdminMenu> loadAdminMenu();       // none: no menu is stored
bool updateAMAdminData(const AdminMenu& menu);  // saves it; false: it could not be written
void removeAdminMenu();

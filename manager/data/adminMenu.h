// The main menu that an administrator can define for their phones in place of the usual one. The phone gets it from the
// web server in the setting AMADMIN after each login, and keeps it in a file until the next start.
#pragma once

#include <array>
#include <optional>
#include <string>

struct AdminMenuItem {
    // What the item opens. 1: a web page; 2: the settings; 3: the log-off; 4: facts about the phone; 5: the login for
    // guests; 6: the pictures of the screen saver. 0: there is no item in this place.
    int type = 0;
    std::string data;  // the URL of a web page
    std::u16string label;
    int icon = 0;  // 1 to 25; 0: none

    bool operator==(const AdminMenuItem&) const = default;
};
using AdminMenu = std::array<AdminMenuItem, 12>;

std::optional<AdminMenu> loadAdminMenu();       // none: the phone has no such menu, and shows the usual one
bool updateAMAdminData(const AdminMenu& menu);  // saves it; false: it could not be written
void removeAdminMenu();

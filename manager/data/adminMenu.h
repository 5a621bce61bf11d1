// The main menu that an administrator can define for their phones in place of the usual one. The phone gets it from the
// web server in the setting AMADMIN after each login, and keeps it in a file.
#pragma once

#include <array>
#include <optional>
#include <string>

struct AdminMenuItem {
    int type = 0;      // 1 to 6: what the item opens; 0: there is no item in this place
    std::string data;  // for some types: what exactly is opened, such as a URL
    std::u16string label;
    int icon = 0;  // 1 to 25; 0: none

    bool operator==(const AdminMenuItem&) const = default;
};
using AdminMenu = std::array<AdminMenuItem, 12>;

std::optional<AdminMenu> loadAdminMenu();       // none: the phone has no such menu, and shows the usual one
bool updateAMAdminData(const AdminMenu& menu);  // saves it; false: the flash is full
void removeAdminMenu();

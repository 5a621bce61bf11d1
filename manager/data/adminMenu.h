// The main menu that the administrator wants in place of the usual one, as the phone keeps it in AMADMIN.TXT.
#pragma once

#include <array>
#include <optional>
#include <string>

struct AdminMenuItem {
    int type = 0;  // 1 to 6; 0: there is no such item
    std::string data;
    std::u16string label;
    int icon = 0;  // 1 to 25; 0: none

    bool operator==(const AdminMenuItem&) const = default;
};
using AdminMenu = std::array<AdminMenuItem, 12>;

std::optional<AdminMenu> loadAdminMenu();  // none: the phone has fetched none since its start
bool updateAMAdminData(const AdminMenu& menu);
void removeAdminMenu();

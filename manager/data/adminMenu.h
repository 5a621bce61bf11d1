// A main menu that administrators can define to replace the default one. The phone downloads it after each login from
// the web server in the setting AMADMIN, and deletes it at the next start. A menu is ignored unless it has at least one
// web page with a label and a URL. Default items that it omits are appended.
#pragma once

#include <array>
#include <optional>
#include <string>

struct AdminMenuItem {
    // What the item opens. 0: no item; 1: a web page; 2: the settings; 3: the log-off; 4: information about the phone;
    // 5: the guest login; 6: the pictures of the screen saver.
    int type = 0;
    std::string data;      // the URL of a web page, at most 255 characters
    std::u16string label;  // of a web page, at most 16 characters; other items have the phone's own texts
    int icon = 0;          // 1 to 25, or 0 for none; never shown

    bool operator==(const AdminMenuItem&) const = default;
};
using AdminMenu = std::array<AdminMenuItem, 12>;

std::optional<AdminMenu> loadAdminMenu();       // returns std::nullopt if no menu is stored
bool updateAMAdminData(const AdminMenu& menu);  // stores the menu; returns false if it cannot be written
void removeAdminMenu();

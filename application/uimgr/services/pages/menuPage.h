// What a screen of a menu shows at one moment, and what its rows and soft keys do.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "manager/graphics/line/statusLineRecord.h"
#include "manager/resources/texts/textIds.h"

using MenuAction = std::function<void()>;

struct MenuRow {
    StatusLineRecord line;
    MenuAction act;  // by its line key, or by OK while it is selected
};

struct MenuKey {
    D_SOFTKEY label;
    MenuAction act;
};

struct MenuPage {
    int title = TEXT_VELOR_MENU;
    std::u16string subTitle;
    std::u16string prompt;  // takes the place of both
    bool hasTabs = false;   // the title shows that left and right lead somewhere

    std::vector<MenuRow> rows;
    std::u16string message;  // wrapped, in place of rows
    bool readOnly = false;   // no row is selected, and up and down turn whole pages
    int background = 0;      // a CPanel::BackgroundStyle

    std::array<MenuKey, 4> keys;  // a row that is edited brings its own
    MenuAction confirm;           // by OK, where the selected row does nothing
};

std::u16string menuText(int textId);  // in the user's language

// The texts go into the first fields of the template.
MenuRow lineRow(int lineMode, const std::vector<std::u16string>& texts, MenuAction act = {});
MenuRow menuRow(const std::u16string& label, MenuAction act);
MenuRow valueRow(const std::u16string& label, const std::u16string& value, MenuAction act = {});
MenuRow valueRow(int labelId, const std::u16string& value, MenuAction act = {});
MenuRow markedRow(const std::u16string& label, bool marked, MenuAction act);

MenuKey menuKey(int textId, MenuAction act);
MenuKey suggestedKey(int textId, MenuAction act);  // highlighted: it does what OK does

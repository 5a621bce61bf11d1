// What a screen of a menu shows at one moment, and what its rows and soft keys do.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "manager/graphics/line/statusLineRecord.h"
#include "manager/resources/texts/textIds.h"

using MenuAction = std::function<void()>;

// A text of the phone's languages, or one that is the same in all of them.
class MenuLabel {
public:
    constexpr MenuLabel(int textId) : m_textId(textId) {}
    constexpr MenuLabel(const char16_t* text) : m_text(text) {}
    std::u16string text() const;

private:
    int m_textId = 0;
    const char16_t* m_text = nullptr;
};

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
    std::u16string prompt;    // takes the place of both
    bool hasTabs = false;     // the title shows that left and right lead somewhere
    bool keepsTitle = false;  // also in a call centre, where else the agent's work state stands there

    std::vector<MenuRow> rows;
    int longRows = 0;                         // in place of them, for a list of hundreds: how many there are,
    std::function<MenuRow(int row)> longRow;  // and each when it comes to show
    std::u16string message;                   // wrapped, in place of rows
    bool readOnly = false;                    // no row is selected, and up and down turn whole pages
    int background = 0;                       // a CPanel::BackgroundStyle

    std::array<MenuKey, 4> keys;  // a row that is edited brings its own
    MenuAction confirm;           // by OK, where the selected row does nothing

    int rowCount() const { return longRow ? longRows : static_cast<int>(rows.size()); }
    MenuRow row(int number) const { return longRow ? longRow(number) : rows[number]; }
};

std::u16string menuText(int textId);  // in the user's language
bool readsFromRight();                // that language

// The texts go into the first fields of the template.
MenuRow lineRow(int lineMode, const std::vector<std::u16string>& texts, MenuAction act = {});
MenuRow menuRow(const std::u16string& label, MenuAction act);
MenuRow valueRow(const std::u16string& label, const std::u16string& value, MenuAction act = {});
MenuRow valueRow(int labelId, const std::u16string& value, MenuAction act = {});
MenuRow choiceRow(const std::u16string& label, const std::u16string& value, MenuAction act = {});  // with two arrows
MenuRow markedRow(const std::u16string& label, bool marked, MenuAction act);
MenuRow editedRow(int lineMode, const std::vector<std::u16string>& texts);  // with the soft keys of the editor

MenuKey menuKey(int textId, MenuAction act);
MenuKey suggestedKey(int textId, MenuAction act);  // highlighted: it does what OK does

// What a screen of a menu shows at one moment, and what its rows and soft keys do.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "manager/graphics/line/statusLineRecord.h"
#include "manager/resources/texts/textIds.h"

using MenuAction = std::function<void()>;

// A text id, or a text that is the same in all languages.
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
    // Called at the key beside the row, and at OK while the row is selected. Null: the key beside the row only selects
    // it, and OK calls MenuPage::confirm.
    MenuAction act;
};

struct MenuKey {
    D_SOFTKEY label;
    MenuAction act;
};

struct MenuPage {
    int title = TEXT_VELOR_MENU;  // a text id
    std::u16string subTitle;
    std::u16string prompt;    // if it is not empty, it shows instead of title and subtitle
    bool hasTabs = false;     // shows in the title that the left and right keys lead to other tabs
    bool keepsTitle = false;  // shows title and prompt even where an agent's work state would cover them (see MenuView)

    std::vector<MenuRow> rows;
    // For a list of hundreds, instead of `rows`: the number of its rows, and a function that makes a row whenever it is
    // drawn or used.
    int longRows = 0;
    std::function<MenuRow(int row)> longRow;
    std::u16string message;  // a long, wrapped text instead of rows
    bool readOnly = false;   // no row is selected, and the up and down keys turn whole pages
    int background = 0;      // a CPanel::BackgroundStyle

    std::array<MenuKey, 4> keys;  // the soft keys. A row in which a text is edited replaces them by its own.
    MenuAction confirm;           // what OK does if the selected row does nothing

    int rowCount() const { return longRow ? longRows : static_cast<int>(rows.size()); }
    MenuRow row(int number) const { return longRow ? longRow(number) : rows[number]; }
};

std::u16string menuText(int textId);  // in the current language
bool readsFromRight();                // true: the current language runs from right to left

// --- Rows ---
// `lineMode` is the number of a line template (LINE_...), which tells where each field of the row stands. The texts go
// into the first fields.
MenuRow lineRow(int lineMode, const std::vector<std::u16string>& texts, MenuAction act = {});
MenuRow menuRow(const std::u16string& label, MenuAction act);  // shows only the label
MenuRow valueRow(const std::u16string& label, const std::u16string& value, MenuAction act = {});
MenuRow valueRow(int labelId, const std::u16string& value, MenuAction act = {});
// Shows arrows on both sides of the value. The screen must itself change the value at the left and right keys
// (MenuScreen::controlScreen).
MenuRow choiceRow(const std::u16string& label, const std::u16string& value, MenuAction act = {});
MenuRow markedRow(const std::u16string& label, bool marked, MenuAction act);  // `marked`: with a check mark
// The user can edit the text of this row. The screen must hand the keys to its panel (MenuScreen::panel). `lineMode`
// names a template with a field to edit.
MenuRow editedRow(int lineMode, const std::vector<std::u16string>& texts);

// --- Soft keys ---
MenuKey menuKey(int textId, MenuAction act);
MenuKey suggestedKey(int textId, MenuAction act);  // highlighted: for the action that OK does, too

// The current content of a menu screen, and the actions of its rows and soft keys.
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
    // Called for the key beside the row, and for OK while the row is selected. With nullptr, the key beside the row
    // only selects it, and OK calls MenuPage::confirm.
    MenuAction act;
};

struct MenuKey {
    D_SOFTKEY label;
    MenuAction act;
};

struct MenuPage {
    int title = TEXT_VELOR_MENU;  // a text id
    std::u16string subTitle;
    std::u16string prompt;    // shown instead of title and subtitle unless it is empty
    bool hasTabs = false;     // shows in the title that the left and right keys switch tabs
    bool keepsTitle = false;  // shows title and prompt even in a call centre (see MenuView::MakeAgentTitle)

    std::vector<MenuRow> rows;
    // For very long lists, instead of `rows`: the number of rows, and a function that creates a row when it is needed.
    int longRows = 0;
    std::function<MenuRow(int row)> longRow;
    std::u16string message;  // a long, wrapped text instead of rows
    bool readOnly = false;   // no row is selected, and the up and down keys scroll by a page
    int background = 0;      // a CPanel::BackgroundStyle

    std::array<MenuKey, 4> keys;  // the soft keys; replaced while a row is edited
    MenuAction confirm;           // called for OK if the selected row has no action

    int rowCount() const { return longRow ? longRows : static_cast<int>(rows.size()); }
    MenuRow row(int number) const { return longRow ? longRow(number) : rows[number]; }
};

std::u16string menuText(int textId);  // returns the text in the current language
bool readsFromRight();                // returns whether the current language is written from right to left

// --- Rows ---
// `lineMode` is the number of a line template (LINE_...), which defines the position of each field in the row. The
// texts are for the first fields.
MenuRow lineRow(int lineMode, const std::vector<std::u16string>& texts, MenuAction act = {});
MenuRow menuRow(const std::u16string& label, MenuAction act);
MenuRow valueRow(const std::u16string& label, const std::u16string& value, MenuAction act = {});
MenuRow valueRow(int labelId, const std::u16string& value, MenuAction act = {});
// Shows arrows on both sides of the value. The screen must handle the left and right keys itself
// (MenuScreen::controlScreen).
MenuRow choiceRow(const std::u16string& label, const std::u16string& value, MenuAction act = {});
MenuRow markedRow(const std::u16string& label, bool marked, MenuAction act);  // `marked`: with a check mark
// The user can edit the text of this row. The screen must pass the keys to its panel (MenuScreen::panel). `lineMode`
// must be a template with an entry field.
MenuRow editedRow(int lineMode, const std::vector<std::u16string>& texts);

// --- Soft keys ---
MenuKey menuKey(int textId, MenuAction act);
MenuKey suggestedKey(int textId, MenuAction act);  // highlighted, for the action that the OK key also has

// What a screen of the options shows at one moment, and what its rows and soft keys do.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "manager/graphics/line/statusLineRecord.h"
#include "manager/resources/texts/textIds.h"

using OptionAction = std::function<void()>;

struct OptionRow {
    StatusLineRecord line;
    OptionAction act;  // by its line key, or by OK while it is selected
};

struct OptionKey {
    D_SOFTKEY label;
    OptionAction act;
};

struct OptionPage {
    int title = TEXT_VELOR_MENU;
    std::u16string subTitle;
    std::u16string prompt;  // takes the place of both
    bool hasTabs = false;   // the title shows that left and right lead somewhere

    std::vector<OptionRow> rows;
    std::u16string message;  // wrapped, in place of rows
    bool readOnly = false;   // no row is selected, and up and down turn whole pages
    int background = 0;      // a CPanel::BackgroundStyle

    std::array<OptionKey, 4> keys;  // a row that is edited brings its own
    OptionAction confirm;           // by OK, where the selected row does nothing
};

std::u16string optionText(int textId);  // in the user's language

// The texts go into the first fields of the template.
OptionRow optionRow(int lineMode, const std::vector<std::u16string>& texts, OptionAction act = {});
OptionRow menuRow(const std::u16string& label, OptionAction act);
OptionRow valueRow(const std::u16string& label, const std::u16string& value, OptionAction act = {});
OptionRow valueRow(int labelId, const std::u16string& value, OptionAction act = {});
OptionRow markedRow(const std::u16string& label, bool marked, OptionAction act);

OptionKey optionKey(int textId, OptionAction act);
OptionKey suggestedKey(int textId, OptionAction act);  // highlighted: it does what OK does

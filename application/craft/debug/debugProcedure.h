// DEBUG: gives developers access to the phone. As long as the craft menu has the code that every phone has from the
// factory, this procedure only shows the values.
#pragma once

#include <map>

#include "application/craft/debug/debugValues.h"
#include "application/uimgr/services/pages/menuScreen.h"

class DebugProcedure : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override;

private:
    // A row, and the prompt and soft keys of the page while the row is selected.
    struct Item {
        MenuRow row;
        std::u16string prompt;
        MenuKey change;  // "Change", if the row has a value that may be changed
        MenuKey other;   // what a row without a value does, such as "Details"
    };
    Item itemOf(const DebugValue& value);
    Item itemOf(const char16_t* label, const char16_t* prompt, MenuKey key) const;  // a row without a value
    std::vector<Item> items();

    void change(const DebugValue& value);
    void save();

    bool m_onlyShows = true;
    std::map<const DebugValue*, int> m_shown;  // the values, with changes that are not saved yet
    std::vector<const DebugValue*> m_changed;  // what save() stores
};

// DEBUG: gives developers access to the phone. Read-only as long as the craft menu still has its factory default code.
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
        MenuKey other;   // the action of a row without a value, such as "Details"
    };
    Item itemOf(const DebugValue& value);
    Item itemOf(const char16_t* label, const char16_t* prompt, MenuKey key) const;  // for a row without a value
    std::vector<Item> items();

    void change(const DebugValue& value);
    void save();

    bool m_isReadOnly = true;
    std::map<const DebugValue*, int> m_values;       // including unsaved changes
    std::vector<const DebugValue*> m_changedValues;  // to be stored by save()
};

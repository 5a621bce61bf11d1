// DEBUG: opens the phone for developers. Whoever only knows the code that every phone has from the factory may look,
// but changes nothing.
#pragma once

#include <map>

#include "application/craft/debug/debugValues.h"
#include "application/uimgr/services/pages/menuScreen.h"

class DebugProcedure : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override;

private:
    // A row with what stands around the list while it is selected.
    struct Item {
        MenuRow row;
        std::u16string prompt;
        MenuKey change;
        MenuKey other;
    };
    Item itemOf(const DebugValue& value);
    Item itemOf(const char16_t* label, const char16_t* prompt, MenuKey key) const;
    std::vector<Item> items();

    void change(const DebugValue& value);
    void save();

    bool m_onlyShows = true;
    std::map<const DebugValue*, int> m_held;
    std::vector<const DebugValue*> m_changed;  // in the order of the list
};

// A list of buttons with its cursor. The cursor stays on its button while others come and go.
#pragma once

#include <vector>

#include "application/53xx/phone/screen/lists/listCursor.h"
#include "application/53xx/phone/screen/phoneFacts.h"

class ButtonList {
public:
    void assign(std::vector<int> buttons);  // the cursor goes to the first one if its own is missing
    const std::vector<int>& buttons() const { return m_buttons; }
    // `position` counts the entries of the list from 0.
    int buttonAt(int position) const;  // NO_BUTTON outside of the list
    int positionOf(int button) const;  // -1: the list does not have it
    int selectedButton() const { return buttonAt(cursor.selected()); }
    bool shows(int button) const;  // it is on the page that shows

    ListCursor cursor;

private:
    std::vector<int> m_buttons;
};

// The buttons of each list. The home view lists the call appearances. With FBONCASCREEN 1, some models fill the rest of
// its first page, which has `places` buttons, with features. With PHNSCRALL 1, it lists all assigned buttons instead.
std::vector<int> homeButtons(const PhoneFacts& facts, int places);
std::vector<int> featureButtons(const PhoneFacts& facts);
std::vector<int> forwardingButtons(const PhoneFacts& facts);  // features that change where calls ring

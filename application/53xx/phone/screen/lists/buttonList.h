// A list of buttons with its cursor. The cursor stays on its button while others come and go.
#pragma once

#include <vector>

#include "application/53xx/phone/screen/lists/listCursor.h"
#include "application/53xx/phone/screen/phoneSnapshot.h"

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

// The home view lists all assigned buttons with PHNSCRALL 1, otherwise the call appearances. If these leave room on the
// first page, which has `places` buttons, some models add features there (FBONCASCREEN 1).
std::vector<int> homeButtons(const PhoneSnapshot& snapshot, int places);
std::vector<int> featureButtons(const PhoneSnapshot& snapshot);
std::vector<int> forwardingButtons(const PhoneSnapshot& snapshot);  // features that change or limit where calls ring

// A list of buttons with a cursor, which stays on its button when other buttons are added or removed.
#pragma once

#include <vector>

#include "application/53xx/phone/screen/lists/listCursor.h"
#include "application/53xx/phone/screen/phoneSnapshot.h"

class ButtonList {
public:
    void assign(std::vector<int> buttons);  // if the selected button is missing, selects the first one
    const std::vector<int>& buttons() const { return m_buttons; }
    // `position` counts the entries of the list from 0.
    int buttonAt(int position) const;  // NO_BUTTON if the position is outside the list
    int positionOf(int button) const;  // -1 if the button is not in the list
    int selectedButton() const { return buttonAt(cursor.selected()); }
    bool shows(int button) const;  // the button is on the current page

    ListCursor cursor;

private:
    std::vector<int> m_buttons;
};

// Returns the buttons of the home view: with PHNSCRALL 1 all assigned buttons, otherwise the call appearances. With
// FBONCASCREEN 1, some models then fill the rest of the first page with features. `pageSize`: the number of buttons
// on a page.
std::vector<int> homeButtons(const PhoneSnapshot& snapshot, int pageSize);
std::vector<int> featureButtons(const PhoneSnapshot& snapshot);
std::vector<int> forwardingButtons(const PhoneSnapshot& snapshot);  // the features of PhoneView::forwarding

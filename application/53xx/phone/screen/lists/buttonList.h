// One list of buttons with its cursor, which stays on its button while others come and go.
#pragma once

#include <vector>

#include "application/53xx/phone/screen/lists/listCursor.h"
#include "application/53xx/phone/screen/phoneFacts.h"

class ButtonList {
public:
    void assign(std::vector<int> buttons);
    const std::vector<int>& buttons() const { return m_buttons; }
    int buttonAt(int position) const;  // NO_BUTTON outside the list
    int positionOf(int button) const;  // -1 for one that is not listed
    int selectedButton() const { return buttonAt(cursor.selected()); }
    bool shows(int button) const;

    ListCursor cursor;

private:
    std::vector<int> m_buttons;
};

// What the lists hold. Feature buttons may fill the first page of the home view, which has so many places.
std::vector<int> homeButtons(const PhoneFacts& facts, int places);
std::vector<int> featureButtons(const PhoneFacts& facts);
std::vector<int> forwardingButtons(const PhoneFacts& facts);

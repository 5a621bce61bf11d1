// The eight keys beside the display of the 5350. They press the buttons 3 to 10 (buttonIndex.h) or, on the second page,
// the buttons 11 to 18.
#pragma once

#include <array>

#include "application/53xx/phone/screen/phoneSnapshot.h"
#include "manager/graphics/line/auxWidget.h"

class SidePanel {
public:
    static constexpr int KEYS = 8;

    explicit SidePanel(const PhoneSnapshot& snapshot) : m_snapshot(snapshot) {}

    // The phone has such keys or, like the 5370, shows them on its display.
    bool exists() const { return m_snapshot.model.hasPanelKeys() || m_snapshot.model.number == 5370; }
    // Returns the index of the button that this key presses on the current page. The button may be unassigned.
    // `position` counts the keys from 0.
    int buttonOfKey(int position) const;
    // Returns the position of the button's key on a panel with PHNQUICKPANEL rows of four keys, or -1 if the button is
    // not on the current page. Currently unused.
    int PanelPosition(int button) const;
    // Switches to the other page, which show() then draws. Only a 5350 with a user has a second page.
    void TogglePanelPage();
    void reset() { m_page = 0; }

    std::array<AuxLineUpdate, KEYS> lines() const;  // the label and icon of each key
    // Draws the labels and icons beside the keys of a 5350. Currently no display has cells for them (auxWidget.h).
    void show() const;

private:
    const PhoneSnapshot& m_snapshot;
    int m_page = 0;  // 0 or 1
};

// The eight keys beside the display of the 5350. They have two pages of buttons, of which one shows.
#pragma once

#include <array>

#include "application/53xx/phone/screen/phoneSnapshot.h"
#include "manager/graphics/line/auxWidget.h"

class SidePanel {
public:
    static constexpr int KEYS = 8;

    explicit SidePanel(const PhoneSnapshot& snapshot) : m_snapshot(snapshot) {}

    // The phone has such keys, or shows them on its display, as the 5370 does.
    bool exists() const { return m_snapshot.model.hasPanelKeys() || m_snapshot.model.number == 5370; }
    int buttonOfKey(int position) const;  // on the page that shows; the button may be unassigned. Keys count from 0
    // The position of this button's key on a panel with PHNQUICKPANEL rows of four keys. -1: the button is not on the
    // page that shows. Nothing in the phone calls this.
    int PanelPosition(int button) const;
    // Turns to the other page, which show() then draws. Only a 5350 with a user has a second page.
    void TogglePanelPage();
    void reset() { m_page = 0; }  // turns to the first page

    std::array<AuxLineUpdate, KEYS> lines() const;  // the label and icon of each key
    void show() const;  // draws them beside the keys of a 5350. So far its display has no cells for them (auxWidget.h)

private:
    const PhoneSnapshot& m_snapshot;
    int m_page = 0;  // 0 or 1
};

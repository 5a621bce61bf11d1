// The eight keys beside the display of the 5350. They have two pages of buttons, of which one shows.
#pragma once

#include <array>

#include "application/53xx/phone/screen/phoneFacts.h"
#include "manager/graphics/line/auxWidget.h"

class SidePanel {
public:
    static constexpr int KEYS = 8;

    explicit SidePanel(const PhoneFacts& facts) : m_facts(facts) {}

    // The 5370 shows such keys on its display.
    bool exists() const { return m_facts.model.hasPanelKeys() || m_facts.model.number == 5370; }
    int buttonOfKey(int position) const;  // the index of the button; `position` counts the keys from 0
    // The key that has this button, counted from 0. -1: the button is not on the page that shows.
    int PanelPosition(int button) const;
    void TogglePanelPage();  // shows the other page
    void reset() { m_page = 0; }

    std::array<AuxLineUpdate, KEYS> lines() const;  // the label and icon of each key
    void show() const;                              // draws them beside the keys

private:
    const PhoneFacts& m_facts;
    int m_page = 0;  // 0 or 1
};

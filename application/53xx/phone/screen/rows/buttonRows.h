// The rows of buttons in a list. The top line uses the same icons and texts.
#pragma once

#include <bitset>
#include <string>

#include "application/53xx/phone/screen/phoneSnapshot.h"
#include "manager/graphics/line/statusLineRecord.h"

class ButtonRows {
public:
    explicit ButtonRows(const PhoneSnapshot& snapshot) : m_snapshot(snapshot) {}

    // Call after each PhoneSnapshot::gather(), since callTextOf() depends on which calls are incoming.
    void updateIncomingCalls();
    StatusLineRecord rowOf(int button, bool halfWidth) const;
    // Returns the server's text about the call. With DBMERGESTAT 1, the far end's name and number usually alternate
    // instead, for three seconds each.
    std::u16string callTextOf(int button) const;

private:
    StatusLineRecord callRow(int button, bool halfWidth) const;

    const PhoneSnapshot& m_snapshot;
    std::bitset<TOTAL_BUTTONS> m_incoming;  // by button: its call has rung at this phone
};

// Returns the icon for the state of a call appearance, or of the team member for a FEATURE_TEAM_BUTTON. ICON_NONE for
// other buttons.
int iconOf(const ButtonSnapshot& button);
// Returns the duration of the call or its time on hold, or an empty text if neither is shown.
std::u16string timerOf(const ButtonSnapshot& button);

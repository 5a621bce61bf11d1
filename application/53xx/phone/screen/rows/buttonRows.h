// The rows of buttons in a list. The top line uses the same icons and texts.
#pragma once

#include <bitset>
#include <string>

#include "application/53xx/phone/screen/phoneSnapshot.h"
#include "manager/graphics/line/statusLineRecord.h"

class ButtonRows {
public:
    explicit ButtonRows(const PhoneSnapshot& snapshot) : m_snapshot(snapshot) {}

    // Call after each PhoneSnapshot::gather(), since callerOf() depends on which calls are incoming.
    void updateIncomingCalls();
    StatusLineRecord rowOf(int button, bool halfWidth) const;
    // Returns the server's text about the call. With DBMERGESTAT 1, the far end's name and number usually alternate
    // instead, for three seconds each.
    std::u16string callerOf(int button) const;

private:
    StatusLineRecord callRow(int button, bool halfWidth) const;

    const PhoneSnapshot& m_snapshot;
    std::bitset<NATIVE_BUTTON + 1> m_incoming;  // by button: its call has rung at this phone
};

int iconOf(const ButtonSnapshot& button);  // of its call or its team member, or ICON_NONE
// Returns the duration of the call or its time on hold, or an empty text if neither is shown.
std::u16string timerOf(const ButtonSnapshot& button);

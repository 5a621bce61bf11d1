// What a button looks like in its row. The top line uses the same icons and texts.
#pragma once

#include <bitset>
#include <string>

#include "application/53xx/phone/screen/phoneSnapshot.h"
#include "manager/graphics/line/statusLineRecord.h"

class ButtonRows {
public:
    explicit ButtonRows(const PhoneSnapshot& snapshot) : m_snapshot(snapshot) {}

    // Call it after each PhoneSnapshot::gather(): callerOf() must know which calls have come in.
    void updateIncomingCalls();
    StatusLineRecord rowOf(int button, bool halfWidth) const;
    // The server's text about the call. If DBMERGESTAT is 1, usually the other party's name and number in turn, for
    // three seconds each.
    std::u16string callerOf(int button) const;

private:
    StatusLineRecord callRow(int button, bool halfWidth) const;

    const PhoneSnapshot& m_snapshot;
    std::bitset<NATIVE_BUTTON + 1> m_incoming;  // by button: the call there has rung at this phone
};

int iconOf(const ButtonSnapshot& button);              // of its call or its team member, or ICON_NONE
std::u16string timerOf(const ButtonSnapshot& button);  // of the call or of its time on hold; empty: none is to be shown

// What a button looks like: in its row, and on the top line while that row is out of sight or too narrow.
#pragma once

#include <bitset>
#include <string>

#include "application/53xx/phone/screen/phoneFacts.h"
#include "manager/graphics/line/statusLineRecord.h"

class ButtonRows {
public:
    explicit ButtonRows(const PhoneFacts& facts) : m_facts(facts) {}

    void noteIncomingCalls();  // whenever the facts have changed
    StatusLineRecord rowOf(int button, bool halfWidth) const;
    std::u16string callerOf(int button) const;  // empty while nothing is known

private:
    StatusLineRecord callRow(int button, bool halfWidth) const;

    const PhoneFacts& m_facts;
    std::bitset<NATIVE_BUTTON + 1> m_incoming;
};

int iconOf(const ButtonFacts& button);              // of its call or its team member; ICON_NONE without
std::u16string timerOf(const ButtonFacts& button);  // the one that the user wants to see now, if any

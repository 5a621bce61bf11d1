// The agent of a call centre who works at this phone.
//
// The server never says that an agent has logged in or out. If the setting CALLCTRSTAT is 1, the phone concludes it
// from the lamps of the four work-mode buttons: an agent has logged in when one of them becomes steady.
// agentController.h tells when an agent counts as logged out. "Auto In" and "Manual In" mean that the agent takes
// calls, "Aux Work" and "After Call" that the agent takes none.
#pragma once

#include <string>
#include <vector>

#include "application/53xx/phone/agent/greeting.h"
#include "application/53xx/phone/buttons/buttonLamps.h"
#include "application/53xx/phone/buttons/featureCodes.h"

// When the agent logs out, all this is reset. Only the greetings stay if AGTGREETLOGOUTDEL is 0, unless the phone's
// user logs off before the agent.
struct Agent {
    bool loggedIn = false;
    int workMode = FEATURE_NONE;  // the work mode whose lamp was steady last
    // While "Aux Work" or "After Call" is pending: that mode, and how its lamp flashes. Otherwise: `workMode`, and
    // `off` or `steady`.
    int shownMode = FEATURE_NONE;
    LampRate shownRate = LampRate::off;
    std::u16string id;  // empty while it is not known

    std::vector<Greeting> greetings;  // recorded by the agent, six at most
    std::string currentGreeting;      // the path of the greeting chosen for the present call; empty: none
};

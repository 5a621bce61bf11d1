// The call-centre agent who works at this phone.
//
// The server never reports that an agent has logged in or out. If the setting CALLCTRSTAT is 1, the phone derives it
// from the lamps of the four work-mode buttons: an agent has logged in when one of them becomes steady.
// agentController.h describes how it detects the log-out. "Auto In" and "Manual In" mean that the agent accepts calls,
// "Aux Work" and "After Call" that the agent does not.
#pragma once

#include <string>
#include <vector>

#include "application/53xx/phone/agent/greeting.h"
#include "application/53xx/phone/buttons/buttonLamps.h"
#include "application/53xx/phone/buttons/featureCodes.h"

// Reset when the agent logs out. If AGTGREETLOGOUTDEL is 0, the greetings are kept, unless the phone's user logs off
// before the agent.
struct Agent {
    bool loggedIn = false;
    int workMode = FEATURE_NONE;  // the work mode whose lamp was last steady
    // The work mode to display. While "Aux Work" or "After Call" is pending, this is that mode, and `shownRate` is how
    // its lamp flashes. Otherwise it is `workMode`, and `shownRate` is `off` or `steady`.
    int shownMode = FEATURE_NONE;
    LampRate shownRate = LampRate::off;
    std::u16string id;  // empty while unknown

    std::vector<Greeting> greetings;  // recorded by the agent, at most six
    std::string currentGreeting;      // the path of the greeting for the current call; empty if there is none
};

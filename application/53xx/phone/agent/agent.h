// The agent of a call centre who works at this phone.
//
// The server never says that an agent has logged in or out. The phone concludes it from the lamps of the work-mode
// buttons: "Auto In" and "Manual In" make the agent available, "Aux Work" and "After Call" do not.
#pragma once

#include <string>
#include <vector>

#include "application/53xx/phone/agent/greeting.h"
#include "application/53xx/phone/buttons/buttonLamps.h"
#include "application/53xx/phone/buttons/featureCodes.h"

struct Agent {
    bool loggedIn = false;
    int workMode = FEATURE_NONE;  // the work mode whose lamp was steady last
    // The title line shows this work mode, and the rate of its lamp: one that flashes is requested and not yet granted.
    int shownMode = FEATURE_NONE;
    LampRate shownRate = LampRate::off;
    std::u16string id;  // empty while it is not known

    std::vector<Greeting> greetings;  // those that the agent has recorded, six at most
    // The file of the greeting for the call in hand. Empty: none suits it, or there is no call.
    std::string currentGreeting;
};

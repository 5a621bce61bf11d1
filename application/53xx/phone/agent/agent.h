// The agent of a call centre who works at this phone. The server never says that he has logged in or out: the phone
// reads it from the lamps of his work-mode buttons.
#pragma once

#include <string>
#include <vector>

#include "application/53xx/phone/agent/greeting.h"
#include "application/53xx/phone/buttons/buttonLamps.h"
#include "application/53xx/phone/buttons/featureCodes.h"

struct Agent {
    bool loggedIn = false;
    int workMode = FEATURE_NONE;  // the last one whose lamp was steady
    int feature = FEATURE_NONE;   // what the title line shows: a work mode or a request for one, with its lamp
    LampRate rate = LampRate::off;
    std::u16string id;

    std::vector<Greeting> greetings;  // six at most
    std::string currentGreeting;      // the file of this call's; empty: none was chosen
};

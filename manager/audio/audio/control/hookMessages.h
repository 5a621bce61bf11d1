// Translates the messages of type mtSWHOOK, which report the hook switch and the audio buttons, for the audio state.
#pragma once

#include "manager/audio/audio/control/audioStates.h"

struct HookEvent {
    enum Effect : unsigned {
        ENDS_SERVER_MUTE = 1,       // a mute by the call server ends if the transducer changes
        FROM_WIRELESS_HEADSET = 2,  // the wireless headset asks for this, and need not be told of it
    };

    HookInput input;       // what happens to the transducers
    unsigned effects = 0;  // a sum of Effect
};

std::optional<HookEvent> hookEventOf(int subType);  // none for an unknown subtype

// Converts messages of type mtSWHOOK, which report the hook switch and the audio buttons, to inputs of the state
// machine in audioStates.h.
#pragma once

#include "manager/audio/audio/control/audioStates.h"

struct HookEvent {
    enum Effect : unsigned {
        ENDS_SERVER_MUTE = 1,       // a mute by the call server ends if the transducer changes
        FROM_WIRELESS_HEADSET = 2,  // the wireless headset has requested this, and needs no signal
    };

    HookInput input;
    unsigned effects = 0;  // Effects, combined with |
};

std::optional<HookEvent> hookEventOf(int subType);  // std::nullopt for an unknown subtype

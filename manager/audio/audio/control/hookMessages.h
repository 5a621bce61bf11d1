// What each mtSWHOOK message means for the audio state.
#pragma once

#include "manager/audio/audio/control/audioStates.h"

struct HookEvent {
    enum Effect : unsigned {
        ENDS_SERVER_MUTE = 1,       // which then ends as any other mute does
        FROM_WIRELESS_HEADSET = 2,  // which is not told what it has asked for itself
    };

    std::optional<HookInput> input;  // none: the settings say that nothing moves
    unsigned effects = 0;
};

std::optional<HookEvent> hookEventOf(int subType);  // none for an unknown one

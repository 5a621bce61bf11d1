// The task "tAlert", which rings and plays the short tones of the keys. Others ring through alerter.h.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/audio/audio/alert/alerter.h"

struct RingRequest {
    RingKind kind = RingKind::inside;
    bool once = false;
    int ringTone = 0;  // up to 8 a classic melody, 9 to 14 a wave file
    int pattern = 0;   // which classic melody: 0 to 7
};

// To "tAlert".
inline constexpr MessageKind<RingRequest> START_RING{mtALERT, stRING};
inline constexpr MessageKind<> STOP_RING{mtALERT, stSTOPRING};

int tAlert();

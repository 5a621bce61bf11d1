// The task "tAlert", which rings and plays clicks, error tones and the like. Other code rings through alerter.h.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/audio/audio/alert/alerter.h"

struct RingRequest {
    RingKind kind = RingKind::inside;
    bool once = false;  // false: rings until STOP_RING
    // A value of the setting PERSONALWAV. Below 9: the classic ring of `kind`. 9 to 14: a wave file, except that
    // intercom calls have their own file, and a manual signal its classic ring.
    int ringTone = 0;
    int pattern = 0;  // the variant of the classic ring, 0 to 7. A manual signal and a ping have only one
};

// To "tAlert".
inline constexpr MessageKind<RingRequest> START_RING{mtALERT, stRING};
inline constexpr MessageKind<> STOP_RING{mtALERT, stSTOPRING};

int tAlert();

// The task "tAlert", which rings and plays the short tones of the keys. Others ring through alerter.h.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/audio/audio/alert/alerter.h"

struct RingRequest {
    RingKind kind = RingKind::inside;
    bool once = false;  // else it rings until STOP_RING
    // 9 to 14: one of the six wave files, but an intercom call has its own. Below 9, and for every manual signal: the
    // classic ring of `kind`.
    int ringTone = 0;
    int pattern = 0;  // which variant of the classic ring: 0 to 7
};

// To "tAlert".
inline constexpr MessageKind<RingRequest> START_RING{mtALERT, stRING};
inline constexpr MessageKind<> STOP_RING{mtALERT, stSTOPRING};

int tAlert();

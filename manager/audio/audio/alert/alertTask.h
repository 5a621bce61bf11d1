// The task "tAlert", which rings and plays the short tones of the keys. Others ring through alerter.h.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/audio/audio/alert/alerter.h"

struct RingRequest {
    RingKind kind = RingKind::inside;
    bool once = false;  // else it rings until STOP_RING
    // The ring tone, as the setting PERSONALWAV counts. 9 to 14: a wave file, but the same one for all intercom calls.
    // Below 9: the classic ring of `kind`, which a manual signal always has.
    int ringTone = 0;
    int pattern = 0;  // the variant of the classic ring, 0 to 7. A manual signal and a ping have only one
};

// To "tAlert".
inline constexpr MessageKind<RingRequest> START_RING{mtALERT, stRING};
inline constexpr MessageKind<> STOP_RING{mtALERT, stSTOPRING};

int tAlert();

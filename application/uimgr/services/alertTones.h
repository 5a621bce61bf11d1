// Short tones for the user. Any task may call these functions.
#pragma once

#include "core/messages/to/alert.h"

// Plays ALERT_CLICK, ALERT_ERROR_TONE or ALERT_FEEDBACK. The first two stay silent if the user has switched them off.
void tAlert_send(MessageKind<> tone);

void playKeyClick();   // the same as tAlert_send(ALERT_CLICK)
void playErrorTone();  // the same as tAlert_send(ALERT_ERROR_TONE)

struct tUiDirector {
    // Announces a push by `count` tones, at most three: playNextPushTone() plays them.
    static void sendPushTone(int count);
    static void playNextPushTone();  // "tUIMgr" calls this once a second
};

// Short tones for the user. Thread-safe.
#pragma once

#include "core/messages/to/alert.h"

// Plays ALERT_CLICK, ALERT_ERROR_TONE or ALERT_FEEDBACK. The first two are silent if the user has switched them off.
void tAlert_send(MessageKind<> tone);

void playKeyClick();   // plays ALERT_CLICK
void playErrorTone();  // plays ALERT_ERROR_TONE

struct tUiDirector {
    // Schedules `count` tones, at most three, to announce a push.
    static void sendPushTone(int count);
    static void playNextPushTone();  // called by "tUIMgr" once a second
};

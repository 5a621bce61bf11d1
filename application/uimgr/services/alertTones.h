// Short tones for the user. Any task may call these functions.
#pragma once

#include "core/messages/to/alert.h"

// Plays ALERT_CLICK, ALERT_ERROR_TONE or ALERT_FEEDBACK. The first two stay silent if the user has switched them off.
void tAlert_send(MessageKind<> tone);

// Play only if the user has not switched this tone off in the options.
void playKeyClick();
void playErrorTone();

struct tUiDirector {
    // Announces a push by so many tones, one a second. There are never more than three.
    static void sendPushTone(int count);
    static void playNextPushTone();  // "tUIMgr" calls this once a second
};

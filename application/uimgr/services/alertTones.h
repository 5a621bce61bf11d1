// Short tones for the user. Any task may call these functions.
#pragma once

#include "core/messages/to/alert.h"

void tAlert_send(
    MessageKind<> tone);  // plays ALERT_CLICK, ALERT_ERROR_TONE or ALERT_FEEDBACK, whatever the options say

// Play only if the user has not switched this tone off in the options.
void playKeyClick();
void playErrorTone();

struct tUiDirector {
    // A server has pushed something to the phone: asks for `count` tones, one a second, but no more than three.
    static void sendPushTone(int count);
    static void playNextPushTone();  // "tUIMgr" calls this once a second
};

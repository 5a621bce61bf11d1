// Short tones that tell the user something.
#pragma once

#include "core/messages/to/alert.h"

// ALERT_CLICK, ALERT_ERROR_TONE or ALERT_FEEDBACK.
void tAlert_send(MessageKind<> tone);

// As far as the user's options allow them; from any task.
void playKeyClick();
void playErrorTone();

struct tUiDirector {
    // Something was pushed to the phone: as many tones as it asks for, one a second.
    static void sendPushTone(int count);
    static void playNextPushTone();  // by the UI manager, once a second
};

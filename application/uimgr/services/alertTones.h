// Short tones that tell the user something.
#pragma once

// stCLICK, stERRORTONE or stFEEDBACK.
void tAlert_send(int tone);

struct tUiDirector {
    // Something was pushed to the phone: as many tones as it asks for, one a second.
    static void sendPushTone(int count);
    static void playNextPushTone();  // by the UI manager, once a second
};

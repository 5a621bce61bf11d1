// Receives the packets of an announcement while this object exists, in the task "tPushAudioReceiver", and passes them
// to the DSP. The caller must keep an RTP session running: without one, the DSP plays nothing.
#pragma once

#include "manager/audio/audio/push/validatedPush.h"

class PushReceiver {
public:
    // If the port cannot be opened, this is logged, and nothing is received.
    explicit PushReceiver(const ValidatedPush& push);
    ~PushReceiver();
    PushReceiver(const PushReceiver&) = delete;
    PushReceiver& operator=(const PushReceiver&) = delete;

private:
    int m_task = 0;
};

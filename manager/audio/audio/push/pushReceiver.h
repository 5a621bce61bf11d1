// Receives the packets of an announcement while this object exists, in the task "tPushAudioReceiver", and hands them to
// the DSP. The caller keeps an RTP session running: without one, the DSP plays nothing.
#pragma once

#include "manager/audio/audio/push/checkedPush.h"

class PushReceiver {
public:
    // If the port of the push cannot be opened, this is logged, and nothing is heard.
    explicit PushReceiver(const CheckedPush& push);
    ~PushReceiver();
    PushReceiver(const PushReceiver&) = delete;
    PushReceiver& operator=(const PushReceiver&) = delete;

private:
    int m_task = 0;
};

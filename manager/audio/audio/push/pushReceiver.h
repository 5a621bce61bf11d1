// Hands the packets of a receive push to the DSP, in the task "tPushAudioReceiver", as long as it lives.
#pragma once

#include "manager/audio/audio/push/checkedPush.h"

class PushReceiver {
public:
    explicit PushReceiver(const CheckedPush& push);  // a port that cannot be had is logged, and the push stays silent
    ~PushReceiver();
    PushReceiver(const PushReceiver&) = delete;
    PushReceiver& operator=(const PushReceiver&) = delete;

private:
    int m_task = 0;
};

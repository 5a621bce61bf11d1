// Receives the packets of an announcement and plays them, in the task "tPushAudioReceiver", while this object exists.
#pragma once

#include "manager/audio/audio/push/checkedPush.h"

class PushReceiver {
public:
    explicit PushReceiver(const CheckedPush& push);  // if its port is taken, this is logged, and nothing is heard
    ~PushReceiver();
    PushReceiver(const PushReceiver&) = delete;
    PushReceiver& operator=(const PushReceiver&) = delete;

private:
    int m_task = 0;
};

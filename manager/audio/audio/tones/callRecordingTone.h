// The tone that reminds both ends, every few seconds, that their call may be recorded.
#pragma once

#include <atomic>

#include "core/messages/taskMessage.h"

class CCallRecordingTone {
public:
    static CCallRecordingTone& getInstance();

    // --- Any task may call these ---
    bool isEnabled() const { return m_enabled; }  // the tone is to sound in calls
    // `on`: somebody captures the phone's packets. That enables the tone, and so does the setting RECORDINGTONE.
    void setMode(bool on);

    // --- Only "tAudio" may call these ---
    void init();
    bool handle(const TaskMessage& message);  // false: this is no message about the recording tone
    // Call it when the stream has begun or ended. The call server of a small office does not tell when a call begins,
    // so there the tone comes while the stream runs. With any other server this does nothing.
    void onStream(bool runs);

private:
    void setActive(bool active);
    void countSecond();

    std::atomic<bool> m_enabled{false};
    int m_seconds = 0;      // since the last tone
    bool m_active = false;  // there is a call
};

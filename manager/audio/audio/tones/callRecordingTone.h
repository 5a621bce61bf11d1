// The periodic tone that reminds both parties that their call may be recorded.
#pragma once

#include <atomic>

#include "core/messages/taskMessage.h"

class CCallRecordingTone {
public:
    static CCallRecordingTone& getInstance();

    // --- Thread-safe ---
    bool isEnabled() const { return m_enabled; }  // the tone is played in calls
    // `on`: the phone's packets are being captured. This enables the tone, and so does the setting RECORDINGTONE.
    void setMode(bool on);

    // --- Only for "tAudio" ---
    void init();
    bool handle(const TaskMessage& message);  // returns false if the message is not about this tone
    // Call when the stream has started or stopped. A small-office call server does not report when a call begins, so
    // there the tone is played while there is a stream. With any other server this does nothing.
    void onStream(bool runs);

private:
    void setActive(bool active);
    void countSecond();

    std::atomic<bool> m_enabled{false};
    int m_seconds = 0;      // since the last tone
    bool m_active = false;  // there is a call
};

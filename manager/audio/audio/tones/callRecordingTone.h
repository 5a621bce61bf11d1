// The tone that reminds both ends, every few seconds, that their call is being recorded.
#pragma once

#include <atomic>

#include "core/messages/taskMessage.h"

class CCallRecordingTone {
public:
    static CCallRecordingTone& getInstance();

    // --- Any task ---
    bool isEnabled() const { return m_enabled; }
    void setMode(bool on);  // for a monitor that listens in; RECORDINGTONE cannot be overruled

    // --- "tAudio" ---
    void init();
    bool take(const TaskMessage& message);
    void onStream(
        bool runs);  // the small-office call server tells no call states: there the stream stands for the call

private:
    void setActive(bool active);
    void countSecond();

    std::atomic<bool> m_enabled{false};
    int m_seconds = 0;  // since the last tone
    bool m_active = false;
};

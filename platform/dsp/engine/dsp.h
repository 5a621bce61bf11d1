// The running DSP: the signal path under its lock, and the two tasks around it.
//
// "tDsp" makes two frames every 20 ms by the monotonic clock, with or without a card, and hands the packets of that
// time to the application. Two seconds after the last sound it closes the card and waits without a time-out.
// "tDspEvents" tells of melodies that have ended. No callback runs under the lock.
#pragma once

#include <atomic>
#include <functional>
#include <mutex>

#include "platform/dsp/engine/signalPath.h"
#include "platform/dsp/engine/soundCard.h"
#include "platform/tasks/mutex.h"

class Dsp {
public:
    // Holds the lock while it lives. If it leaves the DSP with something to do, the clock runs.
    class Access {
    public:
        explicit Access(Dsp& dsp) : m_dsp(dsp), m_lock(dsp.m_mutex) {}
        ~Access() { m_dsp.startClockIfBusy(); }
        SignalPath* operator->() const { return &m_dsp.m_path; }
        SignalPath& operator*() const { return m_dsp.m_path; }

        SoundTime timeOfNextFrame() const;
        // Gives the lock up meanwhile. False when the calling task is asked to end.
        bool waitUntil(const std::function<bool()>& condition) const;

    private:
        Dsp& m_dsp;
        std::lock_guard<Mutex> m_lock;
    };

    static Dsp& instance();
    static Access lock() { return Access(instance()); }
    bool start();

    // For tests: the clock stands, and time passes only by makeFrame.
    void useSimulatedTime(bool simulated);
    Transducers makeFrame(const Frame& microphone, std::optional<std::chrono::milliseconds> cardRoundTrip = {});
    SoundTime now() const;  // under the lock

    std::atomic<void (*)(OctetView)> packetMade{nullptr};
    std::atomic<void (*)(OctetView, SoundTime)> packetArrived{nullptr};
    std::atomic<void (*)(Generator)> melodyEnded{nullptr};

    std::atomic<bool> isCardPlaying{false};
    std::atomic<bool> isCardRecording{false};

private:
    Dsp();
    int runClock();
    int runEvents();
    Deadline nextTick();
    int periodsDue();
    void runPeriod(SoundCard& card);
    void handOverDatagrams();
    void startClockIfBusy();
    bool stopClockIfIdle();

    Mutex m_mutex;
    Condition m_frameMade;
    SignalPath m_path;
    bool m_isTicking = false;
    SoundTime m_nextFrame;
    int m_idleFrames = 0;

    bool m_isSimulated = false;
    bool m_isStarted = false;
    int m_clockStarts;  // an event for "tDsp"
    int m_melodyEnds;   // an event for "tDspEvents"
};

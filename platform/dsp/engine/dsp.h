// The DSP at work: the signal path with the lock that guards it, and two tasks.
//
// "tDsp" makes two frames of sound every 20 ms, by the monotonic clock and whether or not there is a sound card. It
// also hands the RTP packets of that time to the application. After two seconds without anything to do it closes the
// card and rests. "tDspEvents" reports melodies that have ended. No callback runs under the lock.
#pragma once

#include <atomic>
#include <functional>
#include <mutex>

#include "platform/dsp/engine/signalPath.h"
#include "platform/dsp/engine/soundCard.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

class Dsp {
public:
    // Gives access to the signal path, and holds the lock while it exists. Its destructor wakes "tDsp" if there is now
    // something to do.
    class Access {
    public:
        explicit Access(Dsp& dsp) : m_dsp(dsp), m_lock(dsp.m_mutex) {}
        ~Access() { m_dsp.startClockIfBusy(); }
        SignalPath* operator->() const { return &m_dsp.m_path; }
        SignalPath& operator*() const { return m_dsp.m_path; }

        SoundTime timeOfNextFrame() const;  // when the next frame is due; a past time while "tDsp" rests
        // Waits until the condition is true. Other tasks can have the lock meanwhile. False: the calling task has been
        // asked to end.
        bool waitUntil(const std::function<bool()>& condition) const;

    private:
        Dsp& m_dsp;
        std::lock_guard<Mutex> m_lock;
    };

    static Dsp& instance();
    static Access lock() { return Access(instance()); }
    bool start();  // starts the two tasks, once; false: they cannot be started

    void useSimulatedTime(bool simulated);  // for tests: time passes only by makeFrame
    // Makes one frame, which is 10 ms of sound. Call it without the lock. `cardRoundTrip` is the delay of the sound
    // card; none without a card.
    Transducers makeFrame(const Frame& microphone, std::optional<std::chrono::milliseconds> cardRoundTrip = {});
    SoundTime now() const;  // call it under the lock

    // The application's callbacks. It gets each RTP packet that was made or has arrived. The packet is sent or played
    // only when the application gives it back (rtpLibrary.h).
    std::atomic<void (*)(OctetView)> packetMade{nullptr};
    std::atomic<void (*)(OctetView, SoundTime)> packetArrived{nullptr};
    std::atomic<void (*)(Generator)> melodyEnded{nullptr};  // a melody has ended by itself

    // States of the sound card, true also during silence. Only "./bench audio" shows them.
    std::atomic<bool> isLoudspeakerOpen{false};
    std::atomic<bool> isMicrophoneOpen{false};

private:
    friend class NeverDestroyed<Dsp>;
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
    int m_idleFrames = 0;  // how many frames in a row had nothing to do

    bool m_isSimulated = false;
    bool m_isStarted = false;
    int m_clockStarts;  // the semaphore that wakes "tDsp"
    int m_melodyEnds;   // the semaphore that wakes "tDspEvents"
};

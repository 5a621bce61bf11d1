// The running DSP: the signal path, its lock and its two tasks.
//
// "tDsp" processes two frames of audio every 20 ms of the monotonic clock, with or without a sound card, and passes the
// RTP packets that have arrived to the application. After two idle seconds it closes the card and sleeps. "tDspEvents"
// reports melodies that have ended. Callbacks run without the lock.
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
    // Gives access to the signal path, and holds the lock while it exists. The destructor wakes "tDsp" if there is
    // something to do.
    class Access {
    public:
        explicit Access(Dsp& dsp) : m_dsp(dsp), m_lock(dsp.m_mutex) {}
        ~Access() { m_dsp.startClockIfBusy(); }
        SignalPath* operator->() const { return &m_dsp.m_path; }
        SignalPath& operator*() const { return m_dsp.m_path; }

        SoundTime timeOfNextFrame() const;  // when the next frame is due; in the past while "tDsp" sleeps
        // Blocks until the condition is true, and releases the lock while it waits. Returns false if the calling task
        // has been told to stop.
        bool waitUntil(const std::function<bool()>& condition) const;

    private:
        Dsp& m_dsp;
        std::lock_guard<Mutex> m_lock;
    };

    static Dsp& instance();
    static Access lock() { return Access(instance()); }
    bool start();  // starts the two tasks, once; returns false if that fails

    void useSimulatedTime(bool simulated);  // for tests: only processFrame advances the time
    // Processes one frame, 10 ms of audio. Call without the lock. `cardRoundTrip` is the latency of the sound card, or
    // std::nullopt without a card.
    Transducers processFrame(const Frame& microphone, std::optional<std::chrono::milliseconds> cardRoundTrip = {});
    SoundTime now() const;  // call under the lock

    // The application's callbacks. The first two get each RTP packet before it is sent or played (rtpLibrary.h).
    std::atomic<void (*)(OctetView)> packetEncoded{nullptr};
    std::atomic<void (*)(OctetView, SoundTime)> packetReceived{nullptr};
    std::atomic<void (*)(Generator)> melodyEnded{nullptr};  // a melody was played to its end

    // The state of the sound card, for "./bench audio".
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
    void deliverPackets();
    void startClockIfBusy();
    bool stopClockIfIdle();

    Mutex m_mutex;
    Condition m_frameProcessed;
    SignalPath m_path;
    bool m_isClockRunning = false;
    SoundTime m_nextFrame;
    int m_idleFrames = 0;  // consecutive frames without anything to do

    bool m_isSimulated = false;
    bool m_isStarted = false;
    int m_clockStarts;  // the semaphore that wakes "tDsp"
    int m_melodyEnds;   // the semaphore that wakes "tDspEvents"
};

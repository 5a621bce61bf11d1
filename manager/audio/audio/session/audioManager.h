// Owns the RTP session, which others know by its number. Any task may call.
#pragma once

#include "manager/audio/audio/genericManager.h"
#include "manager/audio/audio/session/audioSession.h"
#include "platform/lifetime/neverDestroyed.h"

class CAudioManager : public CGenericManager {
public:
    using SessionId = uint32_t;  // never 0; each session has a new one

    static constexpr uint32_t RESULT_KIND = 4;
    static constexpr AudioResult INVALID_FORMAT = makeErrorCode(RESULT_KIND, 0, 3);
    static constexpr AudioResult INVALID_ADDRESS = makeErrorCode(RESULT_KIND, 0, 6);
    static constexpr AudioResult INVALID_PORT = makeErrorCode(RESULT_KIND, 0, 7);
    static constexpr AudioResult INVALID_SESSION = makeErrorCode(RESULT_KIND, 0, 8);  // that session has ended
    static constexpr AudioResult ALREADY_ACTIVE = makeErrorCode(RESULT_KIND, 0, 9);   // another session runs

    static CAudioManager& instance();

    // From now on packets pass between DSP and network. The caller must start the DSP's own stream after this, and stop
    // it at the end (IAudioAdaptor). Only one session runs at a time, since the DSP has one channel. After an error,
    // `session` is 0.
    AudioResult audioCreateAndStartSession(const SessionParameters& parameters, SessionId& session);
    // `stats` gets the last figures, but 0 for CurrentJitterBufferDelay and InterarrivalJitter.
    AudioResult audioStopAndDestroySession(SessionId session, AudioStats& stats);
    // Some members of AudioStats count from one reading to the next, so only one task may read them.
    AudioResult GetSessionStatistics(SessionId session, AudioStats& stats);
    AudioResult ChangeDSCP(SessionId session, int dscp);  // the priority mark of the packets (DiffServ)

    // The DSP's task calls these for each packet (audioControlDelegate.h).
    void audioRtpCallbackToNetwork(OctetView packet);                       // sends the user's speech
    void audioRtpCallbackFromNetwork(OctetView packet, SoundTime arrival);  // hands speech that has arrived to the DSP

    std::string describeStream();  // for a person who looks for lost sound; empty without a session
    uint32_t endedSessionCount() const { return m_endedSessions; }  // since the phone's start

private:
    friend class NeverDestroyed<CAudioManager>;
    CAudioManager();

    template <typename Work>
    AudioResult requestFor(SessionId session, Work work);

    SessionId m_lastId = 0;
    std::atomic<uint32_t> m_endedSessions{0};
    Mutex m_runningMutex;                    // guards m_running, also while a packet passes through it
    std::optional<CAudioSession> m_running;  // its number is m_lastId
};

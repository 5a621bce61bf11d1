// Owns the RTP session, which callers refer to by its id. Thread-safe.
#pragma once

#include "manager/audio/audio/genericManager.h"
#include "manager/audio/audio/session/audioSession.h"
#include "platform/lifetime/neverDestroyed.h"

class CAudioManager : public CGenericManager {
public:
    using SessionId = uint32_t;  // never 0, and different for each session

    static constexpr uint32_t RESULT_KIND = 4;
    static constexpr AudioResult INVALID_FORMAT = makeErrorCode(RESULT_KIND, 0, 3);
    static constexpr AudioResult INVALID_ADDRESS = makeErrorCode(RESULT_KIND, 0, 6);
    static constexpr AudioResult INVALID_PORT = makeErrorCode(RESULT_KIND, 0, 7);
    static constexpr AudioResult INVALID_SESSION = makeErrorCode(RESULT_KIND, 0, 8);  // that session has ended
    static constexpr AudioResult ALREADY_ACTIVE = makeErrorCode(RESULT_KIND, 0, 9);   // there is another session

    static CAudioManager& instance();

    // Starts a session: packets then pass between the DSP and the network. The caller must start the DSP's own stream
    // after this, and stop it at the end (IAudioAdaptor). There is only one session at a time, since the DSP has one
    // channel. On error, `session` is 0.
    AudioResult audioCreateAndStartSession(const SessionParameters& parameters, SessionId& session);
    // Returns the final statistics in `stats`, except for CurrentJitterBufferDelay and InterarrivalJitter, which are 0.
    AudioResult audioStopAndDestroySession(SessionId session, AudioStats& stats);
    // Only one task may call this, since it resets some members of AudioStats.
    AudioResult GetSessionStatistics(SessionId session, AudioStats& stats);
    AudioResult ChangeDSCP(SessionId session, int dscp);  // of the packets sent

    // Called in the DSP's task for each packet (audioControlDelegate.h).
    void audioRtpCallbackToNetwork(OctetView packet);                       // sends a packet that the DSP has encoded
    void audioRtpCallbackFromNetwork(OctetView packet, SoundTime arrival);  // passes a received packet to the DSP

    std::string describeStream();  // for troubleshooting when there is no sound; empty without a session
    uint32_t endedSessionCount() const { return m_endedSessions; }  // since startup

private:
    friend class NeverDestroyed<CAudioManager>;
    CAudioManager();

    template <typename Work>
    AudioResult requestFor(SessionId session, Work work);

    SessionId m_lastId = 0;
    std::atomic<uint32_t> m_endedSessions{0};
    Mutex m_runningMutex;                    // guards m_running, also while it handles a packet
    std::optional<CAudioSession> m_running;  // its id is m_lastId
};

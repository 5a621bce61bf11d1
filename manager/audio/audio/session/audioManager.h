// The owner of the RTP sessions, which others know by number. Any task may call.
#pragma once

#include "manager/audio/audio/genericManager.h"
#include "manager/audio/audio/session/audioSession.h"

class CAudioManager : public CGenericManager {
public:
    using SessionId = uint32_t;  // never 0, and not used again

    static constexpr uint32_t RESULT_KIND = 4;
    static constexpr AudioResult INVALID_FORMAT = makeErrorCode(RESULT_KIND, 0, 3);
    static constexpr AudioResult INVALID_ADDRESS = makeErrorCode(RESULT_KIND, 0, 6);
    static constexpr AudioResult INVALID_PORT = makeErrorCode(RESULT_KIND, 0, 7);
    static constexpr AudioResult INVALID_SESSION = makeErrorCode(RESULT_KIND, 0, 8);
    static constexpr AudioResult ALREADY_ACTIVE = makeErrorCode(RESULT_KIND, 0, 9);

    static CAudioManager& instance();

    // The DSP has one channel: one session runs at a time. `session` is 0 after an error.
    AudioResult audioCreateAndStartSession(const SessionParameters& parameters, SessionId& session);
    AudioResult audioStopAndDestroySession(SessionId session, AudioStats& stats);
    AudioResult GetSessionStatistics(SessionId session, AudioStats& stats);
    AudioResult ChangeDSCP(SessionId session, int dscp);

    // From the DSP's task. They wait for no request's turn.
    void audioRtpCallbackToNetwork(OctetView packet);
    void audioRtpCallbackFromNetwork(OctetView packet, SoundTime arrival);

    std::string describeStream();  // empty while none runs
    uint32_t callsSoFar() const { return m_calls; }

private:
    CAudioManager();

    template <typename Work>
    AudioResult requestFor(SessionId session, Work work);

    SessionId m_lastId = 0;
    std::atomic<uint32_t> m_calls{0};
    Mutex m_runningMutex;                    // also for each packet
    std::optional<CAudioSession> m_running;  // the one of m_lastId
};

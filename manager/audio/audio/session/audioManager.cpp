/*
 * Guards the single RTP session and checks each request against its id. Creating a session
 * validates the parameters, marks the packets for QoS and constructs the session under the mutex.
 * Later requests go through requestFor(), which refuses an id whose session has ended. The packet
 * callbacks carry no id and go to whichever session is running.
 */
#include "manager/audio/audio/session/audioManager.h"

#include <mutex>

#include "core/net/socketQoS.h"
#include "manager/data/setting.h"
#include "platform/console/console.h"
#include "platform/dsp/rtpLibrary.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

// The position of a text is the last number of its error code: INVALID_FORMAT has 3 and
// INVALID_PORT has 7. Keep both in step.
constexpr const char* TEXTS[] = {
    "Audio Manager Error.",
    "Audio Manager Error: Invalid audio source.",
    "Audio Manager Error: Invalid audio destination.",
    "Audio Manager Error: Invalid audio format.",
    "Audio Manager Error: Invalid audio protocol.",
    "Audio Manager Error: Invalid duplex mode.",
    "Audio Manager Error: Invalid address.",
    "Audio Manager Error: Invalid Port.",
    "Audio Manager Error: Invalid Session.",
    "Audio Manager Error: Session is already active.",
    "Audio Manager Error: Socket error.",
};

// Only the directions in use are checked, so a session that just receives needs no remote address,
// and one that just sends needs no local port.
AudioResult check(const SessionParameters& parameters) {
    const bool sends = parameters.duplex != Duplex::RECEIVE, receives = parameters.duplex != Duplex::SEND;
    // True for an empty address as well as for one made of spaces.
    if (sends && parameters.remote.address.find_first_not_of(' ') == std::string::npos)
        return CAudioManager::INVALID_ADDRESS;
    if ((sends && parameters.remote.port == 0) || (receives && parameters.localPort == 0))
        return CAudioManager::INVALID_PORT;
    // audioCreateAndStartSession() dereferences the result of the same lookup, and relies on this
    // check.
    return findAudioFormat(parameters.format) ? AUDIO_SUCCESS : CAudioManager::INVALID_FORMAT;
}

void markPackets(int dscp) {
    rtp_session_preinit_qos_parameters(framesAreTagged() ? setting<eDATA_L2QAUD>() : 0, dscp);
}

AudioStats withJitter(AudioStats stats) {
    stats.CurrentJitterBufferDelay = audioAdaptor().QueryJitterBufferDelay().count();
    stats.InterarrivalJitter = audioAdaptor().GetVoipEventValue();
    return stats;
}

}  // namespace

CAudioManager::CAudioManager() {
    genmgrRegisterModule(RESULT_KIND, 0, TEXTS);
}

CAudioManager& CAudioManager::instance() {
    static NeverDestroyed<CAudioManager> manager;
    return *manager;
}

AudioResult CAudioManager::audioCreateAndStartSession(const SessionParameters& parameters, SessionId& session) {
    // Set before any check, so that every error path leaves 0 in `session`.
    session = 0;
    if (const AudioResult error = check(parameters); audioResultIsError(error))
        return error;
    return request([&] {
        const std::lock_guard lock(m_runningMutex);
        if (m_running)
            return ALREADY_ACTIVE;
        markPackets(setting<eDATA_DSCPAUD>());
        m_running.emplace(parameters, *findAudioFormat(parameters.format));
        // The id advances only when a session has been created, so a refused request leaves the
        // running session's id valid.
        session = ++m_lastId;
        return AUDIO_SUCCESS;
    });
}

template <typename Work>
AudioResult CAudioManager::requestFor(SessionId session, Work work) {
    return request([&] {
        const std::lock_guard lock(m_runningMutex);
        // Both tests are needed. After session 5 has ended, m_lastId is still 5, so only the empty
        // m_running refuses it; if session 6 is running, the id refuses 5.
        if (session != m_lastId || !m_running)
            return INVALID_SESSION;
        work(*m_running);
        return AUDIO_SUCCESS;
    });
}

AudioResult CAudioManager::audioStopAndDestroySession(SessionId session, AudioStats& stats) {
    return requestFor(session, [&](CAudioSession& found) {
        printLine("Calls so far: %u", ++m_endedSessions);
        // The statistics live in the session, so they must be read before the reset destroys it.
        stats = found.readStatistics();
        m_running.reset();
    });
}

AudioResult CAudioManager::GetSessionStatistics(SessionId session, AudioStats& stats) {
    return requestFor(session, [&](CAudioSession& found) { stats = withJitter(found.readStatistics()); });
}

AudioResult CAudioManager::ChangeDSCP(SessionId session, int dscp) {
    // The session itself is not needed, but its id must be valid for the marking to change.
    return requestFor(session, [&](CAudioSession&) { markPackets(dscp); });
}

std::string CAudioManager::describeStream() {
    const std::lock_guard lock(m_runningMutex);
    return m_running ? m_running->describe() : "";
}

void CAudioManager::audioRtpCallbackToNetwork(OctetView packet) {
    // Held until the packet has been handled, so a session cannot be destroyed halfway through.
    // Packets that come without a session are dropped.
    const std::lock_guard lock(m_runningMutex);
    if (m_running)
        m_running->SendAudio(packet);
}

void CAudioManager::audioRtpCallbackFromNetwork(OctetView packet, SoundTime arrival) {
    const std::lock_guard lock(m_runningMutex);
    if (m_running)
        m_running->ReceiveAudio(packet, arrival);
}

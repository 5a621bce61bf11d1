/*
 * Carries the voice packets of one stream between the DSP and the network, encrypting on the way
 * out and authenticating on the way in. CAudioManager calls it under its mutex, so the members
 * need no lock of their own. During a push, `pushStatus` gates both directions: the call's
 * incoming packets are counted but not played, and the outgoing ones pass only while the user
 * speaks to the push server.
 */
#include "manager/audio/audio/session/audioSession.h"

#include <utility>

#include "core/log/eventLog.h"
#include "core/log/formatText.h"
#include "core/log/rateLimitedLog.h"
#include "manager/audio/audio/audioStatus.h"
#include "manager/audio/audio/greeting/greetingPlayer.h"
#include "manager/audio/audio/push/pushStatus.h"
#include "manager/audio/audio/session/streamMetrics.h"
#include "platform/dsp/rtpLibrary.h"

namespace {

constexpr uint32_t PACKETS_BEFORE_GREETING = 10;
constexpr auto MAX_SILENCE = 3s;

const char* nameOf(Duplex direction) {
    return direction == Duplex::SEND ? "sends" : direction == Duplex::RECEIVE ? "receives" : "both ways";
}

const char* nameOfSuite(uint32_t suite) {
    return isSrtp(suite) ? "SRTP" : suite == SUITE_AES ? "AES" : "none";
}

bool isComfortNoise(uint8_t payloadType) {
    return payloadType == 13 || payloadType == 19;
}

}  // namespace

// A session that only sends expects no audio, so its silence deadline never passes. For the
// others, the 3 s begin now, before the first packet.
CAudioSession::CAudioSession(const SessionParameters& parameters, const AudioFormat& format)
    : m_duplex(parameters.duplex),
      m_remote(parameters.remote),
      m_suite(parameters.decryptParams.encryptAlgorithmId),
      m_receivePayloadType(parameters.receivePayloadType),
      m_sending(parameters.encryptParams),
      m_receiving(parameters.decryptParams, parameters.receivedUpTo),
      m_statistics(format, parameters.decryptParams.encryptAlgorithmId),
      m_silenceDeadline(m_duplex == Duplex::SEND ? Deadline::never() : MAX_SILENCE) {
    reportNewStream(format, parameters.decryptParams.encryptAlgorithmId);
}

void CAudioSession::SendAudio(OctetView encoded) {
    // Stands before the early returns, so that missing audio is noticed even if this session only
    // receives.
    checkForMissingAudio();
    // Read once, since another task may change the phase in the meantime and both tests below must
    // see the same value.
    const PushStatus::Phase push = pushStatus.phase;
    if (m_duplex == Duplex::RECEIVE || push == PushStatus::Phase::active)
        return;
    AudioPacketSlot packet;
    const std::optional<RtpHeader> header = readRtpHeader(encoded);
    // Protection works on the copy in `packet`. If any of the three steps fails, the packet is
    // dropped and never leaves unprotected.
    if (!header || !packet.assign(encoded) || !m_sending.protect(packet, *header))
        return;
    audioAdaptor().SendPacketToNetwork(packet.view());
    if (push == PushStatus::Phase::transmitting)
        pushStatus.onPacket();
    // With a count of 10 the greeting still waits; 11 is the first to let it begin. Later packets
    // make the call again.
    if (m_statistics.countSent(*header) > PACKETS_BEFORE_GREETING)
        letGreetingBegin();
}

// A packet is counted as received only after it has been authenticated.
void CAudioSession::ReceiveAudio(OctetView datagram, SoundTime arrival) {
    AudioPacketSlot packet;
    if (m_duplex == Duplex::SEND) {
        ++m_discarded.whileSendOnly;
        return;
    }
    if (!packet.assign(datagram)) {
        ++m_discarded.malformed;
        return;
    }
    const std::optional<RtpHeader> header = readRtpHeader(datagram);
    // A packet that is all header has no sound, such as 12 octets with a header length of 12. A
    // sequence number of 0 alone is accepted, since the number wraps around from 65535.
    if (!header || header->length == packet.length || (header->sequence == 0 && header->timestamp == 0)) {
        static RateLimitedLog log;
        ++m_discarded.malformed;
        return log.warn("Bad RTP header continue");
    }
    if (!m_receiving.unprotect(packet, *header)) {
        ++m_discarded.unauthenticated;
        return;
    }
    // Once checkForMissingAudio() has logged, the deadline is never, and it must stay so or the
    // message would be repeated.
    if (!m_silenceDeadline.isNever())
        m_silenceDeadline = MAX_SILENCE;
    ++audioStatus.packetsReceived;
    // The length is taken after unprotect(), which may have shortened the packet.
    const bool afterSilence = m_statistics.countReceived(*header, packet.length - header->length);
    // exchange() runs only if afterSilence is true, so the flag is set by the first real silence
    // and the report is made once.
    if (afterSilence && !std::exchange(m_silenceSuppressionReported, true))
        reportRemoteSilenceSuppression();
    // Comes after the counting and the new deadline, so a push does not make the call look silent.
    // The announcement itself reaches the DSP through PushReceiver.
    if (pushStatus.hasAudio()) {
        ++m_discarded.duringPush;
        return;
    }
    checkPayloadType(header->payloadType);
    audioAdaptor().SendPacketToDsp(packet.view(), arrival);
}

// Called for each packet from the DSP. Missing audio is logged only once, since a far end that holds the call is
// silent, too.
void CAudioSession::checkForMissingAudio() {
    if (!m_silenceDeadline.passed())
        return;
    m_silenceDeadline = Deadline::never();
    logWarning("Nothing to hear from %s:%u for 3 s: %u packets from elsewhere, %u not genuine, %u damaged",
               m_remote.address.c_str(), m_remote.port, rtp_dropped_packets(VOICE_CHANNEL), m_discarded.unauthenticated,
               m_discarded.malformed);
}

std::string CAudioSession::describe() const {
    return formatText(
        "far end: %s:%u\ndirection: %s\nencryption: %s\n"
        "from elsewhere: %u\nnot genuine: %u\ndamaged: %u\nagainst the direction: %u\nduring a push: %u\n",
        m_remote.address.c_str(), m_remote.port, nameOf(m_duplex), nameOfSuite(m_suite),
        rtp_dropped_packets(VOICE_CHANNEL), m_discarded.unauthenticated, m_discarded.malformed,
        m_discarded.whileSendOnly, m_discarded.duringPush);
}

AudioStats CAudioSession::readStatistics() {
    AudioStats stats = m_statistics.read();
    // Tells how far m_receiving has got. The session parameter of the same name is where
    // m_receiving starts in the constructor.
    stats.receivedUpTo = m_receiving.position();
    return stats;
}

// The first few packets of a wrong type may be from the previous stream.
void CAudioSession::checkPayloadType(uint8_t payloadType) {
    constexpr int LOG_THRESHOLD = 3;
    // The count stops at 3, so the third wrong packet is logged and later ones are not. Packets of
    // the right type do not reset it, and the caller plays the packet either way.
    if (payloadType == m_receivePayloadType || isComfortNoise(payloadType) || m_packetsOfWrongType == LOG_THRESHOLD)
        return;
    if (++m_packetsOfWrongType == LOG_THRESHOLD)
        logWarning("ERROR: BAD PAYLOAD TYPE %d", payloadType);
}

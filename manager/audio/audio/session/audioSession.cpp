#include "manager/audio/audio/session/audioSession.h"

#include <utility>

#include "core/log/eventLog.h"
#include "core/log/sparseLog.h"
#include "manager/audio/audio/audioStatus.h"
#include "manager/audio/audio/greeting/greetingPlayer.h"
#include "manager/audio/audio/push/pushStatus.h"
#include "manager/audio/audio/session/streamMetrics.h"

namespace {

constexpr uint32_t PACKETS_BEFORE_GREETING = 10;

bool isComfortNoise(uint8_t payloadType) {
    return payloadType == 13 || payloadType == 19;
}

}  // namespace

CAudioSession::CAudioSession(const SessionParameters& parameters, const AudioFormat& format)
    : m_duplex(parameters.duplex),
      m_receivePayloadType(parameters.receivePayloadType),
      m_sending(parameters.encryptParams),
      m_receiving(parameters.decryptParams, parameters.receivedUpTo),
      m_statistics(format, parameters.decryptParams.encryptAlgorithmId) {
    reportNewStream(format, parameters.decryptParams.encryptAlgorithmId);
}

void CAudioSession::SendAudio(OctetView made) {
    const PushStatus::Phase push = pushStatus.phase;
    if (m_duplex == Duplex::RECEIVE || push == PushStatus::Phase::active)
        return;
    AudioPacketSlot packet;
    const std::optional<RtpHeader> header = readRtpHeader(made);
    if (!header || !packet.assign(made) || !m_sending.protect(packet, *header))
        return;
    audioAdaptor().SendPacketToNetwork(packet.view());
    if (push == PushStatus::Phase::transmitting)
        pushStatus.notePacket();
    if (m_statistics.countSent(*header) > PACKETS_BEFORE_GREETING)
        greetingMayBegin();
}

// Nothing is counted before it has proved genuine.
void CAudioSession::ReceiveAudio(OctetView datagram, SoundTime arrival) {
    AudioPacketSlot packet;
    if (m_duplex == Duplex::SEND || !packet.assign(datagram))
        return;
    const std::optional<RtpHeader> header = readRtpHeader(datagram);
    if (!header || header->length == packet.length || (header->sequence == 0 && header->timestamp == 0)) {
        static SparseLog log;
        return log.warn("Bad RTP header continue");
    }
    if (!m_receiving.unprotect(packet, *header))
        return;
    ++audioStatus.packetsReceived;
    const bool afterSilence = m_statistics.countReceived(*header, packet.length - header->length);
    if (afterSilence && !std::exchange(m_remoteSilenceSeen, true))
        reportRemoteSilenceSuppression();
    if (pushStatus.isActive())
        return;
    checkPayloadType(header->payloadType);
    audioAdaptor().SendPacketToDsp(packet.view(), arrival);
}

AudioStats CAudioSession::readStatistics() {
    AudioStats stats = m_statistics.read();
    stats.receivedUpTo = m_receiving.position();
    return stats;
}

// The first few may be left over from the stream before.
void CAudioSession::checkPayloadType(uint8_t payloadType) {
    constexpr int WORTH_A_LINE = 3;
    if (payloadType == m_receivePayloadType || isComfortNoise(payloadType) || m_unsuitablePackets == WORTH_A_LINE)
        return;
    if (++m_unsuitablePackets == WORTH_A_LINE)
        logWarning("ERROR: BAD PAYLOAD TYPE %d", payloadType);
}

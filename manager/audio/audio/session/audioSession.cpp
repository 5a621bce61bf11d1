#include "manager/audio/audio/session/audioSession.h"

#include <utility>

#include "core/log/eventLog.h"
#include "core/log/sparseLog.h"
#include "core/messages/inbox.h"
#include "core/messages/sendToTask.h"
#include "manager/audio/audio/audioStatus.h"
#include "manager/audio/audio/greeting/greetingPlayer.h"
#include "manager/audio/audio/push/pushStatus.h"
#include "manager/audio/audio/session/streamMetrics.h"

namespace {

constexpr MessageKind<std::shared_ptr<CAudioSession>> RUN_SESSION{mtAUDIOSESSION};
constexpr int LONGEST_STOP_SECONDS = 2;  // a task that has been shut down never answers
constexpr uint32_t PACKETS_BEFORE_GREETING = 10;

bool isComfortNoise(uint8_t payloadType) {
    return payloadType == 13 || payloadType == 19;
}

// It looks at its queue every second, to answer greetings.
int serveSessions(TaskNumber task) {
    std::shared_ptr<CAudioSession> session;
    const auto letGo = [&] {
        if (const auto ended = std::exchange(session, nullptr))
            ended->letGo(task);
    };
    const auto take = [&](const TaskMessage& message) {
        const auto next = message.get(RUN_SESSION);
        if (next)
            session = *next;
        return next.has_value();
    };
    const auto work = [&] {
        if (session && session->work(task, 1s))
            return Deadline(0s);
        letGo();
        return Deadline::never();
    };
    const int result = Inbox(task).serve({.take = take, .doWhatIsDue = work});
    letGo();
    return result;
}

}  // namespace

CAudioSession::CAudioSession(const SessionParameters& parameters, const AudioFormat& format)
    : m_duplex(parameters.duplex),
      m_format(format),
      m_receivePayloadType(parameters.receivePayloadType),
      m_mediaEncryption(parameters.decryptParams.encryptAlgorithmId),
      m_sending(parameters.encryptParams),
      m_receiving(parameters.decryptParams),
      m_statistics(format, m_mediaEncryption) {}

bool CAudioSession::Start() {
    const auto start = [this](Direction& direction, TaskNumber task) {
        return direction.started = sendToTask(task, RUN_SESSION, shared_from_this());
    };
    const bool started = (m_duplex == Duplex::RECEIVE || start(m_sending, TASK_AUDIOSENDER)) &&
                         (m_duplex == Duplex::SEND || start(m_receiving, TASK_AUDIORECEIVER));
    if (started)
        reportNewStream(m_format, m_mediaEncryption);
    else
        Stop();
    return started;
}

void CAudioSession::Stop() {
    for (Direction* direction : {&m_sending, &m_receiving}) {
        direction->packets.close();
        if (std::exchange(direction->started, false))
            direction->stopped.wait(LONGEST_STOP_SECONDS);
    }
}

bool CAudioSession::work(TaskNumber task, Deadline until) {
    PacketQueue& packets = directionOf(task).packets;
    for (AudioPacketSlot packet; packets.take(packet, until);)
        task == TASK_AUDIOSENDER ? SendAudio(packet) : ReceiveAudio(packet);
    return !packets.isClosed() && !taskStopRequested();
}

void CAudioSession::SendAudio(AudioPacketSlot& packet) {
    const PushStatus::Phase push = pushStatus.phase;
    if (push == PushStatus::Phase::active)
        return;
    const std::optional<RtpHeader> header = readRtpHeader(packet.view());
    if (!header || !m_sending.protection.protect(packet, *header))
        return;
    audioAdaptor().SendPacketToNetwork(packet.view());
    if (push == PushStatus::Phase::transmitting)
        pushStatus.notePacket();
    if (m_statistics.countSent(*header) > PACKETS_BEFORE_GREETING)
        greetingMayBegin();
}

// Nothing is counted before it has proved genuine.
void CAudioSession::ReceiveAudio(AudioPacketSlot& packet) {
    const std::optional<RtpHeader> header = readRtpHeader(packet.view());
    if (!header || header->length == packet.length || (header->sequence == 0 && header->timestamp == 0)) {
        static SparseLog log;
        return log.warn("Bad RTP header continue");
    }
    if (!m_receiving.protection.unprotect(packet, *header))
        return;
    ++audioStatus.packetsReceived;
    const bool afterSilence = m_statistics.countReceived(*header, packet.length - header->length);
    if (afterSilence && !std::exchange(m_remoteSilenceSeen, true))
        reportRemoteSilenceSuppression();
    if (pushStatus.isActive())
        return;
    checkPayloadType(header->payloadType);
    audioAdaptor().SendPacketToDsp(packet.view());
}

// The first few may be left over from the stream before.
void CAudioSession::checkPayloadType(uint8_t payloadType) {
    constexpr int WORTH_A_LINE = 3;
    if (payloadType == m_receivePayloadType || isComfortNoise(payloadType) || m_unsuitablePackets == WORTH_A_LINE)
        return;
    if (++m_unsuitablePackets == WORTH_A_LINE)
        logWarning("ERROR: BAD PAYLOAD TYPE %d", payloadType);
}

int tAudioSenderEntry() {
    return serveSessions(TASK_AUDIOSENDER);
}

int tAudioReceiverEntry() {
    return serveSessions(TASK_AUDIORECEIVER);
}

/*
 * Starts and stops the RTP stream of a call or a push, keeping the audio manager, the DSP, the
 * SRTP contexts and the published settings in step. Starting creates the contexts, then the
 * manager's session, then applies the transducer and starts the DSP; a failure undoes what was
 * already created. Stopping takes a semaphore, ends the DSP and the session, and hands the
 * contexts over to "tQOS", which still needs them for its last report. m_running holds the
 * parameters exactly while a stream is running.
 */
#include "manager/audio/audio/control/mediaStream.h"

#include <utility>

#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/qos.h"
#include "core/messages/to/tunnel.h"
#include "core/net/ipMode.h"
#include "manager/audio/audio/control/audioDump.h"
#include "manager/audio/audio/control/callVolume.h"
#include "manager/audio/audio/control/voicePath.h"
#include "manager/audio/audio/session/srtpSem.h"
#include "manager/audio/audio/tones/callRecordingTone.h"
#include "manager/data/setting.h"
#include "manager/encryption/cryptoContexts.h"
#include "platform/console/console.h"

namespace {

// IPv4 and IPv6 share one representation, with IPv4 in its mapped form. Text that is neither gives
// all zero bytes, the unspecified address.
IPv6Bytes addressOf(const RtpDestination& remote) {
    const std::optional<uint32_t> ipv4 = parseIPv4(remote.address);
    return ipv4 ? ipv4_to_mapped_ipv6(*ipv4) : parseIPv6(remote.address).value_or(IPv6Bytes{});
}

// The remote side is tested first, so with both ports 0 the result is RECEIVE. An empty address
// does not count as unspecified, but one that cannot be parsed does.
Duplex duplexOf(const StreamParameters& stream) {
    const bool isUnspecified = !stream.remote.address.empty() && is_ipv6_unspecified(addressOf(stream.remote));
    if (isUnspecified || stream.remote.port == 0)
        return Duplex::RECEIVE;
    return stream.localPort == 0 ? Duplex::SEND : Duplex::FULLDUPLEX;
}

// For G.726 each direction has its own payload type, from its own key. For other codecs both
// directions share one: that of the send key with SUITE_AES, otherwise that of the format.
uint8_t payloadTypeOf(const StreamParameters& stream, const MediaKey& ofDirection) {
    if (stream.format.codec == CodecFormat::g726)
        return ofDirection.crypto.payloadType;
    const MediaCryptoParams& sending = stream.sendKey.crypto;
    return sending.encryptAlgorithmId == SUITE_AES ? sending.payloadType : stream.format.payloadType();
}

DspSession dspSessionOf(const StreamParameters& stream) {
    return {.remoteAddress = stream.remote.address,
            .remotePort = stream.remote.port,
            .localPort = stream.localPort,
            .codec = stream.format.codec,
            .sendPayloadType = payloadTypeOf(stream, stream.sendKey),
            .receivePayloadType = payloadTypeOf(stream, stream.receiveKey),
            .packetTime = std::chrono::milliseconds(stream.format.packetTimeMs)};
}

MediaStreamMsg reportOf(const StreamParameters& stream, CAudioManager::SessionId session) {
    return {stream.remote.address, stream.remote.port, stream.localPort, stream.format.id, session, stream.pushed};
}

// Compares only the destination and the keys. A different codec or local port alone does not make
// this true.
bool onlyChangesKeys(const StreamParameters& running, const StreamParameters& requested) {
    return running.remote == requested.remote &&
           (running.sendKey != requested.sendKey || running.receiveKey != requested.receiveKey);
}

}  // namespace

// Kept because publish() overwrites the setting with the stream's packet time; subAudioPathOff()
// restores it.
MediaStream::MediaStream(VoicePath& path) : m_path(path), m_packetTimeAtStart(setting<eDATA_TMSEC>()) {}

void MediaStream::subAudioPathOn(const StreamParameters& parameters) {
    // New keys need new contexts, so the stream is stopped and started again. Any other request
    // during a stream leaves it running and only applies the DSCP setting.
    if (m_running && onlyChangesKeys(*m_running, parameters))
        subAudioPathOff();
    if (m_running) {
        printLine("Error: audio is already on");
        return changeDscp(setting<eDATA_DSCPAUD>());
    }
    if (const AudioResult result = start(parameters); audioResultIsError(result)) {
        logWarning("subAudioPathOn: Could not create audio session. %s", genmgrDescribeResult(result));
        // Contexts may exist even though the session failed. "tQOS" is not told of this stream, so
        // they must be deleted here.
        return deleteContexts();
    }
    m_running = parameters;
    audioStatus.AudioStarted = true;
    publish(parameters);
    storeStreamInfo(parameters, {});
    CCallRecordingTone::getInstance().onStream(true);
    sendToTask(TASK_QOS, MEDIA_STREAM_STARTED, reportOf(parameters, m_session));
    printLine("Started audio session %u: %s to %s port %u", m_session, parameters.format.codecName(),
              parameters.remote.address.c_str(), parameters.remote.port);
}

AudioResult MediaStream::start(const StreamParameters& parameters) {
    const DspSession dsp = dspSessionOf(parameters);
    SessionParameters session{duplexOf(parameters), parameters.remote, parameters.localPort, parameters.format.id,
                              dsp.receivePayloadType};
    // This may have to wait after a previous stop, because subAudioPathOff() can return with the
    // semaphore still taken.
    semTake(srtpSem(), WAIT_FOREVER);
    session.encryptParams = makeContexts(parameters.sendKey, StreamDirection::TRANSMIT, parameters.remote);
    session.decryptParams = makeContexts(parameters.receiveKey, StreamDirection::RECEIVE, parameters.remote);
    semGive(srtpSem());
    // Replaces the key's own payload type, so that decryption and the DSP expect the same one.
    session.decryptParams.payloadType = dsp.receivePayloadType;
    // Lets a caller that restarts a stopped stream pass on the position that subAudioPathOff()
    // returned.
    session.receivedUpTo = parameters.receivedUpTo;

    CAudioManager& manager = CAudioManager::instance();
    const AudioResult result = manager.audioCreateAndStartSession(session, m_session);
    if (audioResultIsError(result))
        return result;
    resetCallVolumeIfRequested();
    audioAdaptor().SetBandMode(parameters.format.isWideband());
    m_path.applyTransducer();
    if (audioAdaptor().StartAudioSession(dsp))
        return AUDIO_SUCCESS;
    AudioStats unusedStats;
    // The DSP did not start, so the manager's session must go, too. The caller deletes the
    // contexts.
    manager.audioStopAndDestroySession(std::exchange(m_session, 0), unusedStats);
    return AUDIO_FAILURE;
}

// Returns the parameters of the stopped stream, with the position it had received up to, or
// std::nullopt if none was running.
std::optional<StreamParameters> MediaStream::subAudioPathOff() {
    CCallRecordingTone::getInstance().onStream(false);
    if (!m_running)
        return std::nullopt;
    semTake(srtpSem(), WAIT_FOREVER);
    audioAdaptor().StopAudioSession();
    AudioStats stats;
    const AudioResult result = CAudioManager::instance().audioStopAndDestroySession(m_session, stats);
    // An error is only logged. The remaining steps still run, so the phone does not go on showing
    // a stream as started.
    if (audioResultIsError(result))
        logWarning("subAudioPathOff: Could not stop audio. %s", genmgrDescribeResult(result));
    audioStatus.AudioStarted = false;
    setSettingFromText(eDATA_FEIPADD, stackConfiguredTo == IP_MODE_IPV4 ? "0.0.0.0" : "::");
    setSetting<eDATA_TMSEC>(m_packetTimeAtStart);
    storeStreamInfo(*m_running, stats);
    // Reads m_running and m_session, so both may be reset only after this.
    notifyQosOfEnd();
    // The exchange clears the request, so one request leads to one message.
    if (std::exchange(m_notifyRtpOff, false))
        sendToTask(TASK_PTUNNEL, RTP_SESSION_ENDED);
    printLine("Stopped audio session %u", std::exchange(m_session, 0));
    m_running->receivedUpTo = stats.receivedUpTo;
    return std::exchange(m_running, std::nullopt);
}

void MediaStream::changeDscp(int dscp) {
    CAudioManager::instance().ChangeDSCP(m_session, dscp);
}

// The key is taken by value, because the copy receives the id of its context and is returned with
// it. The second port is for RTCP, by convention one above RTP: 20000 and 20001. Without SRTP the
// parameters are returned as they are.
MediaCryptoParams MediaStream::makeContexts(MediaKey key, StreamDirection direction, const RtpDestination& remote) {
    if (isSrtp(key.crypto.encryptAlgorithmId)) {
        CreateCryptoContexts(key.crypto, direction, addressOf(remote), remote.port, remote.port + 1, key.sessionBits);
        m_contexts.push_back(key.crypto.srtpCryptoCtxId);
    }
    return key.crypto;
}

void MediaStream::deleteContexts() {
    // Held for the whole loop, so that a context found stays valid while its partner's id is read.
    // That must happen before the context itself is deleted. Ids that are no longer found are
    // skipped, and a second call finds an empty list.
    const CryptoContextLock lock;
    for (const uint32_t id : std::exchange(m_contexts, {}))
        if (const CryptoContext* context = crypto_context_find_by_id(lock, id)) {
            crypto_context_delete_by_id(lock, context->partnerId);
            crypto_context_delete_by_id(lock, id);
        }
}

void MediaStream::publish(const StreamParameters& parameters) {
    setSetting<eDATA_CODECR>(parameters.format.codecName());
    setSetting<eDATA_CODECT>(parameters.format.codecName());
    setSetting<eDATA_PORTAUD>(parameters.localPort);
    setSetting<eDATA_FEPORT>(parameters.remote.port);
    setSettingFromText(eDATA_FEIPADD, parameters.remote.address);
    setSetting<eDATA_TMSEC>(parameters.format.packetTimeMs);
}

// "tQOS" deletes the contexts after its last report. If the message cannot be sent, they are deleted here.
void MediaStream::notifyQosOfEnd() {
    // Once the message is sent, the ids are only forgotten, since deleting the contexts here would
    // take them from "tQOS" too early. The semaphore also stays taken on this path; only the
    // failure path below gives it back.
    if (sendToTask(TASK_QOS, MEDIA_STREAM_STOPPED, reportOf(*m_running, m_session)))
        return m_contexts.clear();
    deleteContexts();
    semGive(srtpSem());
}

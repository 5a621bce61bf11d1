/*
 * Links the fast start of a call with TASK_AUDIO. When offers are made, it sends the local port;
 * when the server answers, it reads both channels first and sends keys, destination and codec only
 * if the two results fit together. The crypto session is shared state under a mutex:
 * setCryptoSession() replaces it, and each answer works with its own reference to it.
 */
#include "manager/ras/media/h245CallControl.h"

#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/audio.h"
#include "core/process/isFipsMode.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/audio/audio/volumeBackup.h"
#include "manager/data/setting.h"
#include "manager/ras/media/channelOffers.h"
#include "manager/ras/media/chosenChannel.h"
#include "manager/ras/media/rtpPort.h"
#include "platform/console/console.h"
#include "platform/h323/asn1/pdu.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

// `mutex` must be held for each access to `session`.
struct SessionInUse {
    Mutex mutex;
    std::shared_ptr<ICryptoSession> session;
};

SessionInUse& sessionInUse() {
    static NeverDestroyed<SessionInUse> inUse;
    return *inUse;
}

KeyUnwrapping keyUnwrapping(bool overTls) {
    // Keys without an IV also count as plain without TLS if the phone is in FIPS mode and no
    // extension is set.
    const bool fipsWithoutUser = isFipsMode() && setting<eDATA_NVPHONEXT>().empty();
    KeyUnwrapping unwrapping{.keysArePlain = overTls || fipsWithoutUser, .password = setting<eDATA_NVPHONEPSWD>()};
    const std::lock_guard lock(sessionInUse().mutex);
    // Copying the pointer keeps the session alive while the keys are read, even if
    // setCryptoSession() replaces it meanwhile. The lock is not held during decryption.
    unwrapping.session = sessionInUse().session;
    return unwrapping;
}

// Sends the sending key first, since no packet may be sent without it.
void startStream(const ChosenChannel& sending, const ChosenChannel& receiving) {
    // Without a value from the server, the setting stays as it is.
    if (sending.dscp)
        setSetting<eDATA_DSCPAUD>(*sending.dscp);
    sendToTask(TASK_AUDIO, MEDIA_SEND_KEY, sending.key);
    sendToTask(TASK_AUDIO, MEDIA_DESTINATION, receiving.farEnd);
    sendToTask(TASK_AUDIO, MEDIA_RECEIVE_KEY, receiving.key);
    sendToTask(TASK_AUDIO, MEDIA_CODEC, receiving.codec);
    // Sent last, after the keys, destination and codec that the stream needs.
    sendToTask(TASK_AUDIO, MEDIA_PATH, true);
}

}  // namespace

H245CallControl::Channels H245CallControl::prepareFastStart(const SocketAddress& ownAddress) {
    const uint16_t port = pickRtpPort();
    printLine("openMediaInResources: RTP port: %u", port);
    // The audio task gets the same port that the offers name.
    sendToTask(TASK_AUDIO, MEDIA_LOCAL_PORT, port);
    return offerChannels(ownAddress.withPort(port));
}

H245CallControl::Channels H245CallControl::nullChannels() {
    return offerNullChannels();
}

FastStartResult H245CallControl::processFastStart(const Channels& channels, bool overTls) {
    if (channels.size() != 2) {
        printLine("ERROR: processFastStart: fastStart has %zu OLCs, expect 2.", channels.size());
        return FastStartResult::malformed;
    }
    const KeyUnwrapping unwrapping = keyUnwrapping(overTls);
    // Both start as malformed, so a direction that never arrives is refused. For example, two
    // receiving channels leave `sending` malformed, and a channel that cannot be decoded has the
    // same effect on its direction.
    ChosenChannel sending, receiving;
    for (size_t index = 0; index < channels.size(); ++index) {
        h245::OpenLogicalChannel channel;
        if (asn1_decode_pdu(channels[index], channel) != stackSuccess)
            printLine("ERROR: processFastStart: Failed to decode fastStart PDU(index=%zu).", index);
        else if (channel.reverseLogicalChannelParameters)
            receiving = readReceivingChannel(channel, unwrapping);
        else
            sending = readSendingChannel(channel, unwrapping);
    }

    // The receiving channel alone decides whether the audio is closed.
    if (receiving.result == FastStartResult::closed) {
        logInfo("processFastStartOLC: normal call teardown by QX");
        sendToTask(TASK_AUDIO, MEDIA_PATH, false);
    }
    if (receiving.result != FastStartResult::accepted)
        return receiving.result;
    // Without a key for sending, the phone would send its audio unencrypted, or with the key of the previous call.
    const bool lacksKey = sending.result == FastStartResult::closed && receiving.key.crypto.encryptAlgorithmId;
    // A closed sending channel is accepted if the receiving one is unencrypted; startStream() then
    // sends the default key, which belongs to no earlier call.
    if (sending.result == FastStartResult::malformed || lacksKey)
        return FastStartResult::malformed;
    startStream(sending, receiving);
    return FastStartResult::accepted;
}

void H245CallControl::setCryptoSession(std::shared_ptr<ICryptoSession> session) {
    const std::lock_guard lock(sessionInUse().mutex);
    sessionInUse().session = std::move(session);
}

void H245CallControl::endCallInProgress() {
    // The path is closed before the audio task is asked to disconnect. The two calls in between
    // run in the task of the caller.
    sendToTask(TASK_AUDIO, MEDIA_PATH, false);
    alerterSetFlag();
    stopVolumeBackupTimer();
    sendToTask(TASK_AUDIO, DISCONNECT);
}

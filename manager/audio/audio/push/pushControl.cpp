/*
 * Runs one push at a time as a small state machine, driven by messages, hook changes and a silence
 * timer. An announcement starts to play at once, while a transmit push waits for the user's
 * consent and the "Talk" key. Each step publishes its phase in `pushStatus`, which the audio
 * session reads to decide what it may send or play. The stream that the push displaces is kept in
 * m_interrupted, from which stop() brings it back.
 */
#include "manager/audio/audio/push/pushControl.h"

#include <utility>

#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/audio/audio/audioDelegates.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/control/voicePath.h"
#include "manager/audio/audio/preferredPath.h"
#include "manager/audio/audio/push/pushStatus.h"
#include "manager/audio/audio/tones/headsetBiDir.h"
#include "manager/data/setting.h"
#include "platform/console/console.h"

namespace {

using Phase = PushStatus::Phase;

// The silence clock restarts before the phase changes, so that a new phase is not measured against
// an old packet.
void enter(Phase phase) {
    pushStatus.onPacket();
    pushStatus.phase = phase;
    CUIMgr::getInstance()->audioPushActive = pushStatus.hasAudio();
}

// The old transducer is read first, since entering the next state may change it and the headset
// command needs both.
void move(VoicePath& path, AudioState next) {
    const Transducer before = audioStatus.transducer;
    path.enter(next);
    CHeadsetBiDir::getInstance().SendCommandToWirelessHeadset(before, transducerOf(next));
}

}  // namespace

bool PushControl::handle(const TaskMessage& message) {
    // m_stage keeps its last value after a push has ended, so m_push must be tested as well.
    const auto isAt = [this](PushStage stage) { return m_push && m_stage == stage; };
    if (const auto params = message.get(START_AUDIO_PUSH))
        start(*params);
    else if (message.is(STOP_AUDIO_PUSH))
        stop();
    else if (message.is(CALL_RINGS_DURING_PUSH))
        onCallRings();
    else if (message.is(PUSH_CONSENTED) && isAt(PushStage::awaitsConsent))
        prepareTransmitting();
    else if (message.is(PUSH_TALK) && isAt(PushStage::ready))
        talk();
    else
        return message.is(PUSH_CONSENTED) || message.is(PUSH_TALK);  // the key was pressed twice
    return true;
}

// A barging push continues, and so does a transmit push. The ring is deferred until the push has ended.
void PushControl::onCallRings() {
    if (m_push && !m_push->isBarge && !m_push->transmits)
        stop();
}

void PushControl::onHookChanged() {
    if (!m_push)
        return;
    // A transmit push at awaitsOffHook counts as listening: if a call is ringing, lifting the
    // handset answers it instead of leading on to "Talk".
    const bool userOnlyListens = !m_push->transmits || m_stage == PushStage::awaitsOffHook;
    if (!audioIsOffHook())
        stop();
    else if (m_wasIptOnHook && userOnlyListens && alerterGetFlag())
        stopForCall();  // the user answers the ringing call
    else if (m_stage == PushStage::awaitsOffHook)
        prepareTransmitting();
}

Deadline PushControl::endIfSilent() {
    // Nothing times out while the user is still being asked. Either condition also implies that
    // there is a push, so m_push can be dereferenced below.
    if (!m_receiver && pushStatus.phase != Phase::transmitting)
        return Deadline::never();
    const Deadline end = Deadline::at(pushStatus.lastPacket.load() + m_push->maxSilence);
    if (!end.passed())
        return end;
    printLine("RTP stream times out");
    stop();
    return Deadline::never();
}

void PushControl::start(const PushParams& params) {
    // Validation comes before stop(), so wrong parameters leave a running push untouched.
    std::optional<ValidatedPush> push = validatePushParams(params);
    if (!push)
        return logWarning("tAudioPush :: wrong push parameters");
    stop();
    endGuestLoginForPush();
    m_push = std::move(push);
    // Must follow stop(), which may itself put the phone on hook: if the old push had turned on
    // the speaker, an earlier reading would say off hook.
    m_wasIptOnHook = !audioIsOffHook();
    enter(Phase::settingUp);
    tUiDirector::sendPushTone(m_push->alertTimes);
    if (m_push->transmits)
        show(m_wasIptOnHook ? PushStage::awaitsOffHook : PushStage::awaitsConsent);
    else
        startReceiving();
}

void PushControl::show(PushStage stage) {
    m_stage = stage;
    m_screen.show(stage, *m_push);
}

// Call this before touching the streams: from here on the session neither sends nor plays the
// call's packets.
void PushControl::activate() {
    enter(Phase::active);
    alerterHookChange(true);
    sendToTask(TASK_OPTIONS, AUDIO_PUSH_BEGAN);
}

// The DSP plays audio only during an RTP session. Without a call, one is started on the port next to that of the push.
void PushControl::startReceiving() {
    activate();
    m_interrupted = m_stream.currentStream();
    show(m_interrupted && callsForAudio->alertingCalls() == 0 ? PushStage::receivingInCall : PushStage::receiving);
    // A running stream stays up and only its codec is switched, so restoreStream() need not start
    // it again.
    if (m_interrupted) {
        audioAdaptor().APush_modifyCodec(m_push->format.codec == CodecFormat::g711ALaw ? "PCMA" : "PCMU",
                                         std::chrono::milliseconds(m_push->format.packetTimeMs));
    } else {
        // Flips the lowest bit: 10000 gives 10001, and 10001 gives 10000. The push's own port must
        // stay free for PushReceiver.
        const uint16_t adjacentPort = m_push->localPort ^ 1;
        m_stream.subAudioPathOn({.localPort = adjacentPort, .format = m_push->format, .pushed = true});
    }
    if (m_wasIptOnHook) {
        const bool headset = !m_push->isBarge && prefersHeadset();
        if (const auto next = m_path.handleInput(headset ? HookInput::headsetOn : HookInput::speakerOn))
            move(m_path, *next);
    }
    setSetting<eDATA_PORTAUD>(m_push->localPort);
    m_receiver.emplace(*m_push);
    printLine("receive audio push session has been started ... ");
}

void PushControl::prepareTransmitting() {
    activate();
    m_interrupted = m_stream.subAudioPathOff();
    m_stream.subAudioPathOn({.remote = m_push->remote, .format = m_push->format, .pushed = true});
    show(PushStage::ready);
}

void PushControl::talk() {
    enter(Phase::transmitting);
    show(PushStage::sending);
    printLine("transmit audio push session has been started ... ");
}

// Clearing the flag first makes stop() skip its return to on hook, which would hang up on the
// caller.
void PushControl::stopForCall() {
    m_wasIptOnHook = false;
    stop();
}

// The receiver goes first, so that no announcement packet reaches the DSP once the call's codec is
// back. m_push is reset only after restoreStream(), which still reads it.
void PushControl::stop() {
    if (!m_push)
        return;
    // Read now, because the steps below change the phase. A push that ends while settingUp has
    // taken no stream, so there is none to restore.
    const bool wasActive = pushStatus.hasAudio();
    m_screen.remove();
    m_receiver.reset();
    if (wasActive)
        restoreStream();
    if (m_wasIptOnHook && audioIsOffHook())
        move(m_path, AudioState::OnHkIdle);
    m_push.reset();
    enter(Phase::none);
    if (wasActive) {
        sendToTask(TASK_OPTIONS, AUDIO_PUSH_ENDED);
        alerterHookChange(false);
    }
    printLine("Audio Push ending");
}

void PushControl::restoreStream() {
    if (m_interrupted && !m_push->transmits) {
        audioAdaptor().APush_restoreCodec();
        setSetting<eDATA_PORTAUD>(m_interrupted->localPort);
        return;
    }
    enter(Phase::active);  // nothing more is sent to the push server, and nothing yet to the call
    // Ends the push's own session, which a transmit push always has, and an announcement has if it
    // found no stream.
    m_stream.subAudioPathOff();
    if (m_interrupted)
        m_stream.subAudioPathOn(*m_interrupted);
}

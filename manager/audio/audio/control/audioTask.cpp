/*
 * Runs the audio task, whose messages about the hook switch, buttons, call signalling, pushed
 * audio and tones all go to one AudioControl. Hook messages become inputs of the state machine,
 * and an accepted transition is entered on the voice path before the push, the other tasks and the
 * wireless headset learn of it. Signalling messages fill in the stream parameters one by one,
 * until a further message starts or stops the stream. While pushed audio plays, messages that
 * would change the call are put aside, then replayed in their original order.
 */
#include "manager/audio/audio/control/audioTask.h"

#include <utility>
#include <vector>

#include "application/uimgr/services/uiMgr.h"
#include "core/log/eventLog.h"
#include "core/messages/inbox.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/messages/to/audio.h"
#include "manager/audio/audio/alert/waveRinger.h"
#include "manager/audio/audio/audioDelegates.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/audioStart.h"
#include "manager/audio/audio/control/callVolume.h"
#include "manager/audio/audio/control/hookMessages.h"
#include "manager/audio/audio/control/mediaStream.h"
#include "manager/audio/audio/control/voicePath.h"
#include "manager/audio/audio/push/pushControl.h"
#include "manager/audio/audio/push/pushStatus.h"
#include "manager/audio/audio/tones/callRecordingTone.h"
#include "manager/audio/audio/tones/callTones.h"
#include "manager/audio/audio/tones/headsetBiDir.h"
#include "manager/audio/audio/volumeBackup.h"
#include "manager/vpn/packet/vpnCallStats.h"

namespace {

// Decides whether switching to the speaker also silences the wave ringer. Without an alerting call
// it does, and with two or more it does not. With exactly one, the phone must have been on hook
// before: coming from Headset, for instance, the ringer goes on.
bool speakerAnswersRinging(AudioState previous) {
    const int alerting = callsForAudio->alertingCalls();
    return alerting == 0 || (alerting == 1 && previous == AudioState::OnHkIdle &&
                             (audioServesSmallOffice() || !callsForAudio->isSelectedIdle()));
}

class AudioControl {
public:
    bool handle(const TaskMessage& message);
    Deadline runTimers();
    void shutDown();

private:
    bool dispatch(const TaskMessage& message);
    void handleDeferred();
    void stopPushForCall();
    bool submtSWHOOK(int subType);
    void handleHookEvent(const HookEvent& event);
    void announceHook();
    bool submtH245(const TaskMessage& message);
    void chooseCodec(const ChosenCodec& codec);
    void switchStream(bool on);
    bool submtAUDBTN(const TaskMessage& message);
    bool handleOtherMessage(const TaskMessage& message);

    // The order of these three members matters, because m_stream is constructed with m_path, and
    // m_push with both.
    VoicePath m_path;
    MediaStream m_stream{m_path};
    PushControl m_push{m_path, m_stream};
    // Starting or stopping a stream does not clear this, so a value that is not sent again keeps
    // its previous setting.
    StreamParameters m_call;              // as received from call signalling so far
    std::vector<TaskMessage> m_deferred;  // call messages to handle after pushed audio has ended
    // What the other tasks were last told. It can lag behind the real state during a push.
    bool m_announcedOffHook = false;
};

// Returns whether the message was recognised. A deferred message counts as recognised, although it
// is dispatched only later.
bool AudioControl::handle(const TaskMessage& message) {
    const bool changesTheCall = message.header().nType == mtH245 || message.is(DISCONNECT);
    if (!changesTheCall || !pushStatus.hasAudio())
        return dispatch(message);
    // The order of arrival must be kept, since codec, destination and keys have to be in m_call
    // before MEDIA_PATH starts the stream.
    m_deferred.push_back(message);
    return true;
}

Deadline AudioControl::runTimers() {
    // This comes first because it may end the push, which lets the deferred messages run in the
    // same pass. The hook state is announced last, so that it reflects both.
    const Deadline next = m_push.endIfSilent();
    handleDeferred();
    announceHook();
    return next;
}

void AudioControl::handleDeferred() {
    // The list is emptied before its messages are dispatched, so a nested call of this function
    // cannot handle one twice. Calling dispatch() rather than handle() keeps them from being
    // deferred again.
    if (!pushStatus.hasAudio())
        for (const TaskMessage& message : std::exchange(m_deferred, {}))
            dispatch(message);
}

// The deferred messages may end the previous call, which puts the phone on hook. The new call then needs it off hook
// again.
void AudioControl::stopPushForCall() {
    // Chosen before the push stops, since stopping it and handling the deferred messages can both
    // change the transducer.
    const HookInput input = audioIsHeadsetOn() ? HookInput::headsetOn : HookInput::speakerOn;
    m_push.stopForCall();
    handleDeferred();
    if (!audioIsOffHook())
        handleHookEvent({input});
}

void AudioControl::shutDown() {
    m_push.stop();
    // Also fine without a call: if no stream is running, this only informs the recording tone.
    m_stream.subAudioPathOff();
}

bool AudioControl::dispatch(const TaskMessage& message) {
    switch (message.header().nType) {
        case mtSWHOOK:
            return submtSWHOOK(message.header().nSubType);
        case mtH245:
            return submtH245(message);
        case mtAUDBTN:
            return submtAUDBTN(message);
        case mtAUDIOPUSH:
            // Handled here rather than by m_push, because the deferred call messages and the hook
            // state are involved as well.
            if (message.is(PUSH_GIVES_WAY))
                return stopPushForCall(), true;
            return m_push.handle(message);
        case mtRECORDINGTONE:
            return CCallRecordingTone::getInstance().handle(message);
        default:
            return handleOtherMessage(message);
    }
}

// While a screen controls the hook switch, going off hook does not start a call. Going on hook always ends one.
bool AudioControl::submtSWHOOK(int subType) {
    const bool isOnHook = m_path.state() == AudioState::OnHkIdle;
    if (isOnHook && !CUIMgr::getInstance()->hookBelongsToCalls) {
        logDebug("In Local Mode; ignoring 'mtSWHOOK' msg");
        return true;
    }
    const std::optional<HookEvent> event = hookEventOf(subType);
    if (!event)
        return false;
    // The effects are bits: stHEADBTNON carries 1 | 2 = 3, so it passes this test and, in
    // handleHookEvent(), also suppresses the command to the headset. stSPEAKERON carries 0 and
    // leaves the server's mute alone here.
    if (event->effects & HookEvent::ENDS_SERVER_MUTE)
        m_path.clearServerMute();
    handleHookEvent(*event);
    return true;
}

void AudioControl::handleHookEvent(const HookEvent& event) {
    // Saved now because the ringer check and the headset command need the old state, the latter
    // after enter() has replaced it.
    const AudioState previous = m_path.state();
    const std::optional<AudioState> next = m_path.handleInput(event.input);
    if (!next)
        return m_path.endServerMuteIfIdle();
    // This returns before enter(), so the transducer of the continuing call is not switched off
    // here and nobody is told of a change.
    if (next == AudioState::OnHkIdle && pushStatus.hasAudio() && callsForAudio->isCallActive())
        return m_push.stop();  // the user ends the push, and the call continues

    if (next == AudioState::OnHkIdle)
        playKeyTone(std::nullopt);
    // Applies to BIS only. With the wired handset lifted the speaker's state is BISHandOffHk, and
    // the ringer is not stopped here.
    if (next == AudioState::BIS && isWaveRingerStarted() && speakerAnswersRinging(previous))
        waveRingStop();
    // The new state must be in place before the next two calls, which act on the result of the
    // change.
    m_path.enter(*next);
    m_push.onHookChanged();
    announceHook();
    if (!(event.effects & HookEvent::FROM_WIRELESS_HEADSET))
        CHeadsetBiDir::getInstance().SendCommandToWirelessHeadset(transducerOf(previous), transducerOf(*next));
}

// The other tasks are not notified of a transducer that is in use for a push.
void AudioControl::announceHook() {
    // The exchange stores the new state and yields the old one. Going from false to true they
    // differ and the change is announced; a second call finds true twice and returns. During a
    // push the exchange is skipped, so a change still pending afterwards is found by the next
    // call.
    if (pushStatus.hasBegun() || std::exchange(m_announcedOffHook, audioIsOffHook()) == audioIsOffHook())
        return;
    if (audioIsOffHook())
        vpn_call_stats_start();
    else
        CallEnded();
    for (const TaskNumber task : {TASK_PHONE, TASK_PPARSE, TASK_UIMGR})
        sendToTask(task, audioIsOffHook() ? WENT_OFF_HOOK : WENT_ON_HOOK);
}

// Each message carries one parameter. Storing it does not affect a running stream, which works
// with its own copy: new values take effect only through a later MEDIA_PATH message.
bool AudioControl::submtH245(const TaskMessage& message) {
    if (const auto destination = message.get(MEDIA_DESTINATION))
        m_call.remote = *destination;
    else if (const auto port = message.get(MEDIA_LOCAL_PORT))
        m_call.localPort = *port;
    else if (const auto codec = message.get(MEDIA_CODEC))
        chooseCodec(*codec);
    else if (const auto sendKey = message.get(MEDIA_SEND_KEY))
        m_call.sendKey = *sendKey;
    else if (const auto receiveKey = message.get(MEDIA_RECEIVE_KEY))
        m_call.receiveKey = *receiveKey;
    else if (const auto on = message.get(MEDIA_PATH))
        switchStream(*on);
    else
        return false;
    return true;
}

void AudioControl::chooseCodec(const ChosenCodec& codec) {
    const auto table = audioGetCapabilityTable();
    // With 5 rows, 0 to 4 are valid. After any other number, the format and silence suppression
    // chosen before stay in force. std::ssize is signed, so the comparison with an int is, too.
    if (codec.row < 0 || codec.row >= std::ssize(table))
        return logWarning("invalid coder specified and ignored");
    m_call.format = table[codec.row].format;
    m_call.silenceSuppression = codec.silenceSuppression;
}

void AudioControl::switchStream(bool on) {
    if (on)
        m_stream.subAudioPathOn(m_call);
    else
        m_stream.subAudioPathOff();
}

// The two buttons move the volume by one step relative to the current one, whereas SET_VOLUME
// carries an absolute step.
bool AudioControl::submtAUDBTN(const TaskMessage& message) {
    if (message.is(VOLUME_UP_BUTTON))
        stepCallVolume(+1);
    else if (message.is(VOLUME_DOWN_BUTTON))
        stepCallVolume(-1);
    else if (const auto step = message.get(SET_VOLUME))
        setCallVolume(*step);
    else if (message.is(VOLUME_BACKUP_DUE))
        requestVolumeBackup();
    else if (message.is(MUTE_BUTTON))
        m_path.toggleMute();
    else if (message.is(MUTE_BY_SERVER))
        m_path.muteByServer();
    else if (message.is(REAPPLY_MUTE))
        m_path.applyMute();
    else
        return false;
    return true;
}

bool AudioControl::handleOtherMessage(const TaskMessage& message) {
    if (const auto key = message.get(KEY_TONE))
        playKeyTone(*key);
    else if (message.is(PLAY_ZIP_TONE))
        playZipTone();
    else if (message.is(RING_WIRELESS_HEADSET))
        CHeadsetBiDir::getInstance().SendTonetoDevice(HeadsetTone::ring);
    else if (message.is(REPORT_END_OF_STREAM))
        m_stream.reportEndOnce();
    else if (const auto dscp = message.get(CHANGE_AUDIO_DSCP))
        m_stream.changeDscp(*dscp);
    else
        return false;
    return true;
}

}  // namespace

int tAudio() {
    AudioControl control;
    const int result = Inbox(TASK_AUDIO)
                           .serve({.initialise = audioInit,
                                   .handle = [&](const TaskMessage& message) { return control.handle(message); },
                                   .runTimers = [&] { return control.runTimers(); },
                                   .requiresInit = true});
    // Runs once the inbox has stopped serving, while the members of control still exist, so a push
    // or stream does not outlast the task.
    control.shutDown();
    return result;
}

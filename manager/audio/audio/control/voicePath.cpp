/*
 * Turns hook inputs into audio states, and applies each state to the transducer, the microphone
 * mute and the LEDs. handleInput determines the next state without entering it; the caller then
 * passes that state to enter(). Mute changes here go through setMute, and m_mutedByServer tells
 * the call server's mute from the user's. m_beforeCradle carries a state and its mute from
 * handleInput to a later enter().
 */
#include "manager/audio/audio/control/voicePath.h"

#include <utility>

#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/topLine.h"
#include "manager/audio/audio/audioDelegates.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/push/pushStatus.h"
#include "manager/data/speakerUse.h"
#include "platform/board/board.h"
#include "platform/console/console.h"

namespace {

constexpr int LED_CLIENT = 5;  // identifies the audio to LedMgrPattern and LedMgrControl
enum Led { SPEAKER_LED = 18, HEADSET_LED = 19, MUTE_LED = 21 };

bool isOnOneWaySpeaker() {
    return audioIsSpeakerOn() && speakerUse() == SpeakerUse::listening;
}

}  // namespace

AudioDevice deviceOf(Transducer transducer) {
    switch (transducer) {
        case Transducer::none:
            return AudioDevice::none;
        case Transducer::handset:
            return AudioDevice::handset;
        case Transducer::speaker:
            return AudioDevice::speaker;
        default:
            return AudioDevice::headset;
    }
}

void VoicePath::claimLeds() {
    for (const Led led : {SPEAKER_LED, HEADSET_LED, MUTE_LED}) {
        LedMgrPattern(LED_CLIENT, led, false);
        LedMgrControl(LED_CLIENT, led);
    }
}

// `bluetoothOffCradle` works as a toggle. The first one remembers the current state and mute; the
// next one, while the Bluetooth handset is on, returns the remembered state, or OnHkIdle if
// another input has come between and erased it.
std::optional<AudioState> VoicePath::handleInput(HookInput input) {
    const std::optional<AudioState> next = nextAudioState(m_state, input);
    if (input != HookInput::bluetoothOffCradle)
        m_beforeCradle.reset();
    else if (audioIsBTHandsetOn())
        return m_beforeCradle ? m_beforeCradle->state : AudioState::OnHkIdle;
    else
        m_beforeCradle = {m_state, audioIsMuteOn()};

    const bool selectsSpeaker = input == HookInput::speakerButton || input == HookInput::speakerOn;
    // Only switching the speaker on is refused. If it is already on, the input passes, so that the
    // speaker button can still leave that state.
    if (selectsSpeaker && !audioIsSpeakerOn() && speakerUse() == SpeakerUse::none) {
        logInfo("The speaker is disabled");
        return std::nullopt;
    }
    return next;
}

void VoicePath::enter(AudioState next) {
    const AudioState previous = std::exchange(m_state, next);
    printLine("updateAudioState = %s", nameOf(next));
    audioStatus.transducer = transducerOf(next);
    // Must come before shouldBeMuted, which would otherwise carry a server mute over into the new
    // state although its calls have ended.
    endServerMuteIfIdle();
    setMute(shouldBeMuted(previous));
    applyTransducer();
    if (audioAdaptor().IsRingingContinuously())  // rings are quieter during a call
        audioAdaptor().SetRingerVolume(audioGetRingerVolume());
    LedMgrPattern(LED_CLIENT, SPEAKER_LED, audioIsSpeakerOn());
    LedMgrPattern(LED_CLIENT, HEADSET_LED, audioIsHeadsetOn() || audioIsHeadsetButtonOn());
}

// The first two rules can mute anew: a speaker only for listening, unless a push has the audio,
// and the return to the state before the cradle if that was muted. The last rule only prolongs an
// existing mute. It relies on enter() having stored the new m_state.
bool VoicePath::shouldBeMuted(AudioState previous) const {
    if (isOnOneWaySpeaker() && !pushStatus.hasAudio())
        return true;
    if (m_beforeCradle && m_beforeCradle->state == m_state && m_beforeCradle->muted)
        return true;
    return audioIsMuteOn() && (m_mutedByServer || keepsMute(previous, m_state));
}

void VoicePath::applyTransducer() {
    IAudioAdaptor& adaptor = audioAdaptor();
    adaptor.SetAGC(AudioDevice::handset, audioGetHandsetAGC());
    adaptor.SetAGC(AudioDevice::headset, audioGetHeadsetAGC());
    adaptor.SetAGC(AudioDevice::speaker, audioGetSpeakerAGC());
    adaptor.SetAudioOperationalMode(deviceOf(transducerOf(m_state)));
}

void VoicePath::toggleMute() {
    // Cleared even if the mute itself cannot change, so the server's mute no longer persists
    // across transducers after the button is pressed.
    m_mutedByServer = false;
    if (audioIsOffHook() && !isOnOneWaySpeaker())
        setMute(!audioIsMuteOn());
}

void VoicePath::muteByServer() {
    if (!audioIsOffHook())
        return;
    m_mutedByServer = true;
    setMute(true);
}

void VoicePath::endServerMuteIfIdle() {
    if (!m_mutedByServer || !callsForAudio->areAllIdleOrAlerting())
        return;
    m_mutedByServer = false;
    // Not simply false: a speaker only for listening stays muted without the server, too.
    setMute(isOnOneWaySpeaker());
}

void VoicePath::applyMute() const {
    audioAdaptor().SetMute(audioIsMuteOn());
}

// Changes microphone, LED and top line together.
void VoicePath::setMute(bool muted) {
    // If the value is unchanged, LED and top line are left alone and no message is sent.
    if (audioStatus.MuteOn.exchange(muted) == muted)
        return;
    printLine("audio mute %s", muted ? "on" : "off");
    applyMute();
    LedMgrPattern(LED_CLIENT, MUTE_LED, muted);
    sendToTask(TASK_TOPLINE, TOP_LINE_MUTE, muted);
}

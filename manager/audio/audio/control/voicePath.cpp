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

constexpr int AUDIO_LIGHTS = 5;
enum Light { SPEAKER_LIGHT = 18, HEADSET_LIGHT = 19, MUTE_LIGHT = 21 };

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

void VoicePath::claimLights() {
    for (const Light light : {SPEAKER_LIGHT, HEADSET_LIGHT, MUTE_LIGHT}) {
        LedMgrPattern(AUDIO_LIGHTS, light, false);
        LedMgrControl(AUDIO_LIGHTS, light);
    }
}

std::optional<AudioState> VoicePath::handleInput(HookInput input) {
    const std::optional<AudioState> next = nextAudioState(m_state, input);
    if (input != HookInput::bluetoothOffCradle)
        m_beforeCradle.reset();
    else if (audioIsBTHandsetOn())
        return m_beforeCradle ? m_beforeCradle->state : AudioState::OnHkIdle;
    else
        m_beforeCradle = {m_state, audioIsMuteOn()};

    const bool asksForSpeaker = input == HookInput::speakerButton || input == HookInput::speakerOn;
    if (asksForSpeaker && !audioIsSpeakerOn() && speakerUse() == SpeakerUse::none) {
        logInfo("The speaker is disabled");
        return std::nullopt;
    }
    return next;
}

void VoicePath::enter(AudioState next) {
    const AudioState previous = std::exchange(m_state, next);
    printLine("updateAudioState = %s", nameOf(next));
    audioStatus.transducer = transducerOf(next);
    setMute(isMutedAfter(previous));
    attach();
    if (audioAdaptor().IsRingingContinuously())  // rings are quieter during a call
        audioAdaptor().SetRingerVolume(audioGetRingerVolume());
    LedMgrPattern(AUDIO_LIGHTS, SPEAKER_LIGHT, audioIsSpeakerOn());
    LedMgrPattern(AUDIO_LIGHTS, HEADSET_LIGHT, audioIsHeadsetOn() || audioIsHeadsetButtonOn());
}

bool VoicePath::isMutedAfter(AudioState previous) {
    endNeedlessServerMute();
    if (isOnOneWaySpeaker() && !pushStatus.hasAudio())
        return true;
    if (m_beforeCradle && m_beforeCradle->state == m_state && m_beforeCradle->muted)
        return true;
    return audioIsMuteOn() && (m_mutedByServer || keepsMute(previous, m_state));
}

void VoicePath::attach() {
    IAudioAdaptor& adaptor = audioAdaptor();
    adaptor.SetAGC(AudioDevice::handset, audioGetHandsetAGC());
    adaptor.SetAGC(AudioDevice::headset, audioGetHeadsetAGC());
    adaptor.SetAGC(AudioDevice::speaker, audioGetSpeakerAGC());
    adaptor.SetAudioOperationalMode(deviceOf(transducerOf(m_state)));
}

void VoicePath::toggleMute() {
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

void VoicePath::endNeedlessServerMute() {
    if (!m_mutedByServer || !callsForAudio->areAllIdleOrAlerting())
        return;
    m_mutedByServer = false;
    setMute(isOnOneWaySpeaker());
}

void VoicePath::applyMute() const {
    audioAdaptor().SetMute(audioIsMuteOn());
}

// Changes microphone, LED and top line together.
void VoicePath::setMute(bool muted) {
    if (audioStatus.MuteOn.exchange(muted) == muted)
        return;
    printLine("audio mute %s", muted ? "on" : "off");
    applyMute();
    LedMgrPattern(AUDIO_LIGHTS, MUTE_LIGHT, muted);
    sendToTask(TASK_TOPLINE, TOP_LINE_MUTE, muted);
}

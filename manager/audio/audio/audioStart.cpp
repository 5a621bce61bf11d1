/*
 * Connects the audio to the code around it and starts it. bindAudioDelegates installs the
 * callbacks through which other folders reach the audio state and the audio manager. IPTeptInit
 * prepares the adaptor and then starts the manager's tasks. audioInit copies the stored settings
 * into the audio state and the adaptor before it initialises the audio resources.
 */
#include "manager/audio/audio/audioStart.h"

#include "core/log/eventLog.h"
#include "core/process/fastMode.h"
#include "core/process/reboot.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/audio/audio/alert/waveRinger.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/control/audioDump.h"
#include "manager/audio/audio/control/voicePath.h"
#include "manager/audio/audio/tones/callRecordingTone.h"
#include "manager/audio/audio/tones/headsetBiDir.h"
#include "manager/audio/audioControlDelegate.h"
#include "manager/audio/tuning/tuningFiles.h"
#include "manager/data/setting.h"
#include "manager/data/volumeDelegates.h"
#include "manager/graphics/screen/topLine.h"
#include "platform/board/board.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

// Passes RTP packets on to the audio manager and answers questions about the current state. It has
// no state of its own; each answer is read afresh.
class ControlDelegate : public AudioControlDelegate {
    void audioRtpCallbackToNetwork(OctetView packet) override {
        CAudioManager::instance().audioRtpCallbackToNetwork(packet);
    }
    void audioRtpCallbackFromNetwork(OctetView packet, SoundTime arrival) override {
        CAudioManager::instance().audioRtpCallbackFromNetwork(packet, arrival);
    }
    AudioDevice deviceOfCalls() override { return deviceOf(audioStatus.transducer); }
    int volumeStep(AudioDevice device) override {
        if (device == AudioDevice::speaker)
            return audioGetSpeakerVolume();
        // Every device other than the speaker and the handset gets the headset's volume.
        return device == AudioDevice::handset ? audioGetHandsetVolume() : audioGetHeadsetVolume();
    }
    int ringerVolumeStep() override { return audioGetRingerVolume(); }
    int handsetEqualize() override { return audioGetHandsetEqualize(); }
    bool isStarted() override { return audioIsStarted(); }
    bool isMuteOn() override { return audioIsMuteOn(); }
    bool isCallOffHook() override { return audioIsOffHook(); }
    // The :: selects the global function; without it, this method would call itself without end.
    bool isWaveRingerStarted() override { return ::isWaveRingerStarted(); }
};

// Stores the default in any case, but changes the audible volume only if this transducer is in
// use. Otherwise the adaptor would apply the step to a different transducer.
void applyDefault(std::atomic<int>& volume, int step, Transducer transducer) {
    volume = step;
    if (audioStatus.transducer == transducer)
        audioAdaptor().SetActiveVolume(step);
}

}  // namespace

void bindAudioDelegates() {
    // The delegate is bound by its address, so it must outlive this function.
    static NeverDestroyed<ControlDelegate> delegate;
    audioControlDelegate.bind(&*delegate);
    ringerMayBeOff.bind(alerterIsAudasysTwoOrThree);
    releaseAudioResources.bind([] { audioAdaptor().ReleaseAudioResources(); });
    audioApplyDefaultHandsetVolume.bind(
        [] { applyDefault(audioStatus.HandsetVolStep, AudioStatus::NOMINAL_EARPIECE_VOLUME, Transducer::handset); });
    audioApplyDefaultSpeakerVolume.bind(
        [] { applyDefault(audioStatus.LoudspeakerVolStep, AudioStatus::nominalSpeakerVolume(), Transducer::speaker); });
}

void IPTeptInit() {
    VoicePath::claimLeds();
    registerAudioDumps();
    loadBuiltInTuning();
    // The tasks must not start without a working adaptor, so a failure is logged and ends the
    // start here.
    if (!audioAdaptor().Initialize())
        return logFailure("Error: Initializing Audio Interface Failed");
    CAudioManager::instance().StartTaskProcessing();
}

// The ringer's volume is not among the values loaded here; alerterInit sets it.
void audioInit() {
    audioLoadVolumes();
    audioSetHandsetAGC(setting<eDATA_AGCHAND>());
    audioSetHeadsetAGC(setting<eDATA_AGCHEAD>());
    audioSetSpeakerAGC(setting<eDATA_AGCSPKR>());
    CHeadsetBiDir::getInstance().SetHeadsetBidDirMode(setting<eDATA_HEADSETBIDIR>());
    CCallRecordingTone::getInstance().init();
    EepromSetEntry(EEPROM_MUTE_ENABLED, "MuteEnabled");

    IAudioAdaptor& adaptor = audioAdaptor();
    // The environment and the sidetone gains are handed over before the resources are initialised.
    adaptor.SetAudioEnvironment(setting<eDATA_AUDIOENV>());
    adaptor.SetSidetoneGain(AudioDevice::headset, setting<eDATA_AUDIOSTHD>());
    adaptor.SetSidetoneGain(AudioDevice::handset, setting<eDATA_AUDIOSTHS>());
    // The resources are initialised in either mode, because that call is the left operand. Only in
    // fast mode does a failure reboot the phone; otherwise the function simply returns.
    if (!adaptor.InitializeAudioResources() && FastMode::getInstance().isFast())
        rebootInTask("Initializing Audio Resources failed. Rebooting...");
}

/*
 * Gives other tasks access to the shared audioStatus and adapts volumes to the number of steps of
 * the model. Most functions read or write a single field there. Volumes come from the settings
 * through audioLoadVolumes, which passes them through the setters so that they are scaled.
 * audioResetVolumes works the other way round: it writes the settings first and then loads them,
 * leaving the ringer to alerterInit.
 */
#include "manager/audio/audio/audioQueries.h"

#include "core/product/modelType.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/audio/audio/audioStatus.h"
#include "manager/data/setting.h"

namespace {

// A model that is not yet set counts as one with sixteen steps, so steps up to 15 are not halved
// at that time.
bool hasSixteenSteps() {
    return eModelType == MODELTYPE5311 || eModelType == MODELTYPE_NOTSET || boardVariantFlag;
}

int scaledToModel(int step) {
    // With a maximum of 7, step 15 becomes 7 and step 8 becomes 4, but step 7 stays 7.
    return step > audioVolumeMaximum() ? step / 2 : step;
}

}  // namespace

int AudioStatus::nominalSpeakerVolume() {
    // The nominal step of one kind of model scales to that of the other: 8 / 2 = 4.
    return hasSixteenSteps() ? 8 : 4;
}

// The transducer is a single value, so at most one of the five queries below is true at a time.
bool audioIsOffHook() {
    return audioStatus.transducer != Transducer::none;
}

bool audioIsHandsetOn() {
    return audioStatus.transducer == Transducer::handset;
}

bool audioIsSpeakerOn() {
    return audioStatus.transducer == Transducer::speaker;
}

bool audioIsHeadsetOn() {
    return audioStatus.transducer == Transducer::headset;
}

bool audioIsBTHandsetOn() {
    return audioStatus.transducer == Transducer::bluetoothHandset;
}

bool audioIsHeadsetButtonOn() {
    return audioStatus.transducer == Transducer::bluetoothHeadset;
}

bool audioIsStarted() {
    return audioStatus.AudioStarted;
}

bool audioIsMuteOn() {
    return audioStatus.MuteOn;
}

bool audioIsDTMFOn() {
    return audioStatus.DTMFOn;
}

uint32_t audioTakeEventCount() {
    // Reading and clearing are one atomic operation, so a packet counted by another task in
    // between is not lost.
    return audioStatus.packetsReceived.exchange(0);
}

int audioVolumeMaximum() {
    return hasSixteenSteps() ? 15 : 7;
}

int audioGetHandsetVolume() {
    return audioStatus.HandsetVolStep;
}

int audioGetHeadsetVolume() {
    return audioStatus.HeadsetVolStep;
}

int audioGetSpeakerVolume() {
    return audioStatus.LoudspeakerVolStep;
}

int audioGetRingerVolume() {
    return audioStatus.RingerVolStep;
}

void audioSetHandsetVolume(int step) {
    audioStatus.HandsetVolStep = scaledToModel(step);
}

void audioSetHeadsetVolume(int step) {
    audioStatus.HeadsetVolStep = scaledToModel(step);
}

void audioSetSpeakerVolume(int step) {
    audioStatus.LoudspeakerVolStep = scaledToModel(step);
}

void audioLoadVolumes() {
    audioSetHandsetVolume(setting<eDATA_HANDSETVOLUME>());
    audioSetHeadsetVolume(setting<eDATA_HEADSETVOLUME>());
    audioSetSpeakerVolume(setting<eDATA_SPEAKERVOLUME>());
}

// Also changes the settings, since every login loads them: the ringer must not remain off for the next user.
void audioResetVolumes() {
    // The settings must be written before audioLoadVolumes and alerterInit, which read them.
    setSetting<eDATA_HANDSETVOLUME>(AudioStatus::NOMINAL_EARPIECE_VOLUME);
    setSetting<eDATA_HEADSETVOLUME>(AudioStatus::NOMINAL_EARPIECE_VOLUME);
    setSetting<eDATA_SPEAKERVOLUME>(AudioStatus::nominalSpeakerVolume());
    // One above the speaker's nominal step, because a ring volume of 0 means off.
    setSetting<eDATA_RINGERVOLUME>(alerterNominalRingVolume());
    audioLoadVolumes();
    // Applies AUDASYS too, so the ringer stays off if that setting forbids ringing.
    alerterInit();
}

bool audioGetHandsetAGC() {
    return audioStatus.handsetAgc;
}

bool audioGetHeadsetAGC() {
    return audioStatus.headsetAgc;
}

bool audioGetSpeakerAGC() {
    return audioStatus.speakerAgc;
}

void audioSetHandsetAGC(bool on) {
    audioStatus.handsetAgc = on;
}

void audioSetHeadsetAGC(bool on) {
    audioStatus.headsetAgc = on;
}

void audioSetSpeakerAGC(bool on) {
    audioStatus.speakerAgc = on;
}

// A value of 0 in the first two settings means that no choice was made there. Each is read only
// once, so the value tested is the value returned.
int audioGetHandsetEqualize() {
    if (const int chosen = setting<eDATA_USER_HSEQUAL>())
        return chosen;
    if (const int local = setting<eDATA_LP_HSEQUAL>())
        return local;
    return setting<eDATA_ADMIN_HSEQUAL>();
}

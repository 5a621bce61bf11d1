// The functions of alerter.h for the ring volume and the setting AUDASYS.
#include <algorithm>

#include "manager/audio/audio/alert/alerter.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/audioStatus.h"
#include "manager/audio/audio/volumeBackup.h"
#include "manager/audio/audioAdaptor.h"
#include "manager/data/setting.h"
#include "manager/graphics/screen/topLine.h"
#include "manager/graphics/screen/viewManager.h"
#include "platform/console/console.h"

namespace {

enum AlertingSystem { NEVER_RINGS = 0, ALWAYS_RINGS = 1, STARTS_SILENT = 2, USER_DECIDES = 3 };

// From 0 to maxVolume(), where 0 is off and 1 is the quietest ring. RingerVolStep is one lower and
// is 0 for both, so only this variable tells off from quiet.
std::atomic<int> ringVolume{0};

int alertingSystem() {
    return setting<eDATA_AUDASYS>();
}

int maxVolume() {
    return audioVolumeMaximum() + 1;
}

void useVolume(int volume) {
    ringVolume = volume;
    audioStatus.RingerVolStep = std::max(volume - 1, 0);
    CViewManager::getInstance()->getTopLine()->setRingerOffIndicator(volume == 0 ? -1 : 0);
}

// Moves the volume by one key press and stores it. At either limit the clamped volume equals the
// old one, so nothing is stored and no backup timer starts. With ALWAYS_RINGS the lower limit is
// 1, so the keys cannot turn the ringer off.
void step(int steps) {
    if (alertingSystem() == NEVER_RINGS)
        return;
    const int before = ringVolume;
    const int volume = std::clamp(before + steps, alertingSystem() == ALWAYS_RINGS ? 1 : 0, maxVolume());
    if (volume == before)
        return;
    useVolume(volume);
    printLine("RingSwitch: ringVol = %d", volume);
    setSetting<eDATA_RINGERVOLUME>(volume);
    startVolumeBackupTimer(eDATA_RINGERVOLUME);
    // A continuous ring is already sounding, so the adaptor needs the new step at once.
    if (audioAdaptor().IsRingingContinuously())
        audioAdaptor().SetRingerVolume(audioGetRingerVolume());
    if (volume == 0 || before == 0)
        alerterHookChange(volume == 0);  // stops ringing, or starts again if a call is waiting
}

}  // namespace

int alerterGetRingVolume() {
    return ringVolume;
}

int alerterNominalRingVolume() {
    return AudioStatus::nominalSpeakerVolume() + 1;
}

void volumeScreenUpdate(int volume, bool keep) {
    if (alertingSystem() == NEVER_RINGS)
        return;
    // Halves the step below the volume, as for the other volumes, and adds the 1 again: with a
    // maximum of 8, a volume of 12 is step 11, which becomes step 5 and so volume 6, the same as
    // (12 + 1) / 2.
    volume = std::clamp(volume > maxVolume() ? (volume + 1) / 2 : volume, 0, maxVolume());
    if (volume == 0 && alertingSystem() == ALWAYS_RINGS)
        volume = alerterNominalRingVolume();
    // The silent start changes only the volume in use; the stored setting keeps the user's volume.
    useVolume(alertingSystem() == STARTS_SILENT && !keep ? 0 : volume);
}

void RingSwitch::VolumeUp() {
    step(+1);
}

void RingSwitch::VolumeDown() {
    step(-1);
}

// volumeScreenUpdate returns at once for NEVER_RINGS, so the volume must be set to 0 here. Passing
// true keeps the stored volume even with STARTS_SILENT.
void alerterInit() {
    if (alertingSystem() == NEVER_RINGS)
        useVolume(0);
    volumeScreenUpdate(setting<eDATA_RINGERVOLUME>(), true);
}

void alerterApplyAudioAlertingSystem() {
    constexpr int EUROPEAN = 1;
    alerterInit();
    audioAdaptor().SelectClassicRingTone(setting<eDATA_RINGTONESTYLE>() == EUROPEAN ? ClassicRingStyle::european
                                                                                    : ClassicRingStyle::us);
}

// A rejected value leaves the volume alone. An accepted one takes effect immediately: 0 silences
// the ringer, and 1 replaces a stored volume of 0 by the nominal one.
bool alerterSetAudioAlertingSystem(int value) {
    if (!setSetting<eDATA_AUDASYS>(value)) {
        printLine("Bad AUDASYS %d (must be 0-3)", value);
        return false;
    }
    alerterInit();
    return true;
}

bool alerterIsAudasysTwoOrThree() {
    return alertingSystem() == STARTS_SILENT || alertingSystem() == USER_DECIDES;
}

/*
 * Changes the volume of the transducer in use, found by a table that links each transducer to its
 * live step, its stored setting and its message for the display. A change by the user updates all
 * three and the DSP, and starts the timer for the backup. The default volume for a new stream
 * changes only the live step.
 */
#include "manager/audio/audio/control/callVolume.h"

#include <algorithm>

#include "core/messages/sendToTask.h"
#include "core/messages/to/topLine.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/audioStatus.h"
#include "manager/audio/audio/volumeBackup.h"
#include "manager/audio/audioAdaptor.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"

namespace {

struct Volume {
    Transducer transducer;
    // Refers to the field in audioStatus itself, so writing here changes what other tasks read.
    std::atomic<int>& step;
    SettingOf<USHORT_DATA> stored;
    MessageKind<int> display;
};

// Both headsets share one step and one setting, so a change on either applies to the other.
constexpr Volume VOLUMES[] = {
    {Transducer::handset, audioStatus.HandsetVolStep, eDATA_HANDSETVOLUME, TOP_LINE_HANDSET_VOLUME},
    {Transducer::headset, audioStatus.HeadsetVolStep, eDATA_HEADSETVOLUME, TOP_LINE_HEADSET_VOLUME},
    {Transducer::bluetoothHeadset, audioStatus.HeadsetVolStep, eDATA_HEADSETVOLUME, TOP_LINE_HEADSET_VOLUME},
    {Transducer::speaker, audioStatus.LoudspeakerVolStep, eDATA_SPEAKERVOLUME, TOP_LINE_SPEAKER_VOLUME},
};

const Volume* volumeInUse() {
    const auto volume = std::ranges::find(VOLUMES, audioStatus.transducer.load(), &Volume::transducer);
    return volume == std::end(VOLUMES) ? nullptr : volume;
}

void change(const Volume& volume, int step) {
    // The display counts from 1: step 3 is shown as 4. It is sent even if the step is unchanged,
    // so pressing a button at the limit still shows the volume.
    sendToTask(TASK_TOPLINE, volume.display, step + 1);
    if (volume.step.exchange(step) == step)
        return;
    audioAdaptor().SetActiveVolume(step);
    volume.stored.set(step);
    startVolumeBackupTimer(volume.stored);
}

}  // namespace

void stepCallVolume(int steps) {
    // At step 0, lowering by one gives clamp(-1) = 0, so the volume is shown but nothing is saved.
    if (const Volume* volume = volumeInUse())
        change(*volume, std::clamp(volume->step + steps, 0, audioVolumeMaximum()));
}

void setCallVolume(int step) {
    if (const Volume* volume = volumeInUse(); volume && step >= 0 && step <= audioVolumeMaximum())
        change(*volume, step);
}

void resetCallVolumeIfRequested() {
    const Volume* volume = volumeInUse();
    // Bypasses change(), so the user's stored volume is not overwritten by the default.
    if (volume && CDataMgr::getInstance()->genericOptionBit5Set())
        volume->step = audioIsSpeakerOn() ? AudioStatus::nominalSpeakerVolume() : AudioStatus::NOMINAL_EARPIECE_VOLUME;
}

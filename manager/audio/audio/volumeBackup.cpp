#include "manager/audio/audio/volumeBackup.h"

#include "core/timers/messageTimer.h"
#include "manager/audio/audio/audioNeighbours.h"
#include "manager/data/setting.h"

namespace {

MessageTimer& timer() {
    static MessageTimer& backup = *new MessageTimer;
    return backup;
}

}  // namespace

void startVolumeBackupTimer() {
    if (!timer().isRunning())
        timer().start(5s, TASK_AUDIO, VOLUME_BACKUP_DUE);
}

void stopVolumeBackupTimer() {
    timer().cancel();
}

void requestVolumeBackup() {
    if (!setting<eDATA_BRURI>().empty() && !callsForAudio->isNativeMode())
        backUpVolumes();
}

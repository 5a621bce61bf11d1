/*
 * Gathers volume changes behind one shared timer and passes them on as a single request to the
 * backup task.
 */
#include "manager/audio/audio/volumeBackup.h"

#include "core/messages/sendToTask.h"
#include "core/messages/to/backup.h"
#include "core/timers/messageTimer.h"
#include "manager/audio/audio/audioDelegates.h"
#include "manager/data/backupFlags.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

MessageTimer& timer() {
    static NeverDestroyed<MessageTimer> backup;
    return *backup;
}

}  // namespace

void startVolumeBackupTimer(DATA_TAG changed) {
    // Set even while the timer runs: only the first change starts it, but later ones must be
    // marked too.
    setBRFlag(changed);
    if (!timer().isRunning())
        timer().start(5s, TASK_AUDIO, VOLUME_BACKUP_DUE);
}

void stopVolumeBackupTimer() {
    timer().cancel();
}

void requestVolumeBackup() {
    if (is_backup_url_http() && !callsForAudio->isNativeMode())
        sendToTask(TASK_BACKUPRESTORE, BACK_UP_SILENTLY);
}

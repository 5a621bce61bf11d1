// Sends changed volumes to the backup server, five seconds after the first change, since users mostly change a volume
// by several steps. Thread-safe.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/data/dataTag.h"

// Marks this setting as changed, and starts the timer unless it is running.
void startVolumeBackupTimer(DATA_TAG changed);
void stopVolumeBackupTimer();  // cancels the timer: the changed volumes are part of the next backup

// To "tAudio": the timer has expired. "tAudio" then calls requestVolumeBackup().
inline constexpr MessageKind<> VOLUME_BACKUP_DUE{mtAUDBTN, stVOLBACKUP};
void requestVolumeBackup();  // requests a backup of the user's data; does nothing without a user or a backup server

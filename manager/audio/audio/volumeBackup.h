// Sends changed volumes to the backup server. It waits five seconds from the first change on, since a user mostly
// changes a volume by several steps. Any task may call.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/data/dataTag.h"

// Notes that this setting has changed, and starts the five seconds unless they run already.
void startVolumeBackupTimer(DATA_TAG changed);
void stopVolumeBackupTimer();  // ends the five seconds: the changed volumes go with the next backup

// To "tAudio": the five seconds are over. "tAudio" then calls requestVolumeBackup().
inline constexpr MessageKind<> VOLUME_BACKUP_DUE{mtAUDBTN, stVOLBACKUP};
void requestVolumeBackup();  // asks for a backup of the user's data; does nothing without a user or a backup server

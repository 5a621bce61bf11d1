// Sends changed volumes to the backup server. It waits five seconds from the first change on, since a user mostly
// changes a volume by several steps. Any task may call.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/data/dataTag.h"

// Notes that this setting has changed, and starts the five seconds unless they run already.
void startVolumeBackupTimer(DATA_TAG changed);
void stopVolumeBackupTimer();  // the changed volumes then wait for the next backup

inline constexpr MessageKind<> VOLUME_BACKUP_DUE{mtAUDBTN,
                                                 stVOLBACKUP};  // to "tAudio", which calls requestVolumeBackup
void requestVolumeBackup();  // starts the backup, unless the phone has no backup server with HTTP, or no user

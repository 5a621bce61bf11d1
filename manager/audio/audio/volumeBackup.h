// Sends changed volumes to the backup server. It waits five seconds from the first change on, since a user mostly
// changes a volume by several steps. Any task may call.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/data/dataTag.h"

void startVolumeBackupTimer(DATA_TAG changed);  // while the timer runs, another call does not prolong it
void stopVolumeBackupTimer();

inline constexpr MessageKind<> VOLUME_BACKUP_DUE{mtAUDBTN,
                                                 stVOLBACKUP};  // to "tAudio", which calls requestVolumeBackup
void requestVolumeBackup();

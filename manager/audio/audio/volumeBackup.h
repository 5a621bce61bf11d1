// Has the volumes backed up five seconds after the user has begun to change them. Any task may call.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/data/dataTag.h"

void startVolumeBackupTimer(DATA_TAG changed);  // one that runs goes on
void stopVolumeBackupTimer();

inline constexpr MessageKind<> VOLUME_BACKUP_DUE{mtAUDBTN, stVOLBACKUP};  // to "tAudio", which then calls:
void requestVolumeBackup();

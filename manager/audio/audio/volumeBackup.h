// Has the volumes backed up five seconds after the user has begun to change them. Any task may call.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

void startVolumeBackupTimer();  // unless it runs
void stopVolumeBackupTimer();

inline constexpr MessageKind<> VOLUME_BACKUP_DUE{mtAUDBTN, stVOLBACKUP};  // to "tAudio", which then calls:
void requestVolumeBackup();

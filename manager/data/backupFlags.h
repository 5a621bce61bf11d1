// What the applications tell manager/backup_restore/, which keeps the user's data. Any task may call.
#pragma once

#include "manager/data/dataTag.h"
#include "platform/delegates/delegate.h"

// A flag marks an option or a volume that the user has changed. With a backup server, only these are saved for the
// user, and all others keep the site's values. Without one, all are saved for the user's return.
void setBRFlag(DATA_TAG tag);
bool hasBRFlag(DATA_TAG tag);
void clearBRFlags();  // "tBackupRestore" calls it when another user logs in

bool is_backup_url_http();  // true when there is a backup server: BRURI is an HTTP or HTTPS URL
void requestBackup();       // asks for a backup of the user's data; does nothing without a backup server

// Call it when a user logs off or another one logs in, before any data of the leaving user are deleted. It saves them
// for the user's return. The caller must hold no lock.
inline Delegate<void()> userIsLeaving{"userIsLeaving"};

// Call it before a guest, the user of a USB drive or a sign-on by computer takes the phone over. It saves the present
// user's data for their return. False: the flash has no room, and the new user must be refused.
inline Delegate<bool()> setUserDataAside{"setUserDataAside", true};

// The folder with the data of users who have logged off. It also has what the phone needs for the present user's
// backup.
inline constexpr char ABSENT_USERS[] = "/VelorDir/customerdata/absentUsers/";

// How the applications notify manager/backup_restore/, which backs up the user's data. Thread-safe.
#pragma once

#include "manager/data/dataTag.h"
#include "platform/delegates/delegate.h"

// A flag marks an option or a volume that the user has changed. With a backup server, only these are saved for the
// user, and all others keep the site's values. Without one, all are saved on the phone for the user's next login.
void setBRFlag(DATA_TAG tag);
bool hasBRFlag(DATA_TAG tag);
void clearBRFlags();  // called by "tBackupRestore" when another user logs in

bool is_backup_url_http();  // whether there is a backup server: BRURI is an HTTP or HTTPS URL
void requestBackup();       // requests a backup of the user's data; does nothing without a backup server

// Saves the data of a user for the next login. Call when the user logs off or another one logs in, before any of the
// data is deleted. Do not call with a lock held.
inline Delegate<void()> userIsLeaving{"userIsLeaving"};

// Saves the current user's data until that user has the phone again. Call before a guest, the user of a USB drive or a
// sign-on by computer replaces the user. Returns false if the flash is full: the new user must then be rejected.
inline Delegate<bool()> setUserDataAside{"setUserDataAside", true};

// The folder with the data of users who have logged off. It also contains the state of the current user's backup.
inline constexpr char ABSENT_USERS[] = "/VelorDir/customerdata/absentUsers/";

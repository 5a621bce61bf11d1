// Collects the user's data from the applications (contacts, call log, labels, options), and applies restored data to
// them.
#pragma once

#include "manager/backup_restore/format/userData.h"

UserData changedOptions();   // only the options that the user has changed, restored ones included
UserData presentUserData();  // changedOptions(), and the data of all applications
// What the phone keeps for a user who leaves: as presentUserData(), but with all options if there is no backup server.
UserData allUserData();

// The phone's data as they are to be written to the server's file. What this phone does not handle, for example
// contacts where the administrator has switched them off, is taken from the file, so that it is not lost there.
UserData dataForFile(UserData data, const UserData& file);

// Call it after a restart with the changedOptions() from before. They count as changed again, except for those that the
// restart has reset.
void recallChangedOptions(const UserData& data);

// Applies what the administrator's settings permit. Options that `data` lacks stay as they are, but contacts, calls and
// labels that `data` lacks are deleted. If these are the same as in `present`, the phone's data now, they are not
// written again. False: something could not be stored.
bool applyRestoredData(const UserData& data, const UserData& present);
// Applies only the options and calls. `data`: the file of the user's telephone program on a PC, merged with the phone's
// data (merge.h). Otherwise calls could be lost.
void applySoftClientData(const UserData& data);
// Call it when another user has logged in: deletes the last user's restored labels that are not in use yet.
void dropRestoredLabels();

// Collects the user's data from the applications (contacts, call log, labels, options), and applies restored data to
// them.
#pragma once

#include "manager/backup_restore/format/userData.h"

UserData changedOptions();   // only the options that the user has changed, including restored ones
UserData currentUserData();  // changedOptions() and the data of all applications
// What the phone keeps for a user who leaves: like currentUserData(), but with all options if there is no backup
// server.
UserData allUserData();

// Returns the phone's data as it is to be written to the server's file. What this phone does not handle, such as
// contacts that the administrator has disabled, is copied from `file`, so that the server does not lose it.
UserData dataForFile(UserData data, const UserData& file);

// Call after a restart with the changedOptions() from before. Marks them as changed again, except for those that the
// restart has reset.
void recallChangedOptions(const UserData& data);

// Applies what the administrator's settings permit. Options that `data` lacks stay unchanged, but contacts, calls and
// labels that it lacks are deleted. `current` is the phone's current data: contacts, calls and labels that are the same
// there are not written again. Returns false if something could not be stored.
bool applyRestoredData(const UserData& data, const UserData& current);
// Applies only the options and calls. `data` is the file of the user's softphone, already merged with the phone's data
// (merge.h), since calls could be lost otherwise.
void applySoftClientData(const UserData& data);
// Call after the login of another user: deletes the previous user's restored labels that are not in use yet.
void dropRestoredLabels();

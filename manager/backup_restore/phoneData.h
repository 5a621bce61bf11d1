// Collects the user's data from the applications (contacts, call log, labels, options), and applies restored data to
// them.
#pragma once

#include "manager/backup_restore/format/userData.h"

UserData allUserData();      // with a backup server as presentUserData(); without one, everything with all options
UserData presentUserData();  // everything, with only those options that the user has changed
UserData changedOptions();   // only the options that the user has changed

// The phone's data as they are to be written to the server's file. What this phone does not handle, for example
// contacts where the administrator has switched them off, is taken from the file, so that it is not lost there.
UserData dataForFile(UserData data, const UserData& file);

// Call it after a restart: notes that the user has changed the options in `data`.
void recallChangedOptions(const UserData& data);

// Applies what the administrator's settings permit and what differs from `phones`, the phone's present data. Options
// that `data` lacks stay as they are. False: the flash is full.
bool applyRestoredData(const UserData& data, const UserData& phones);
// Applies data that the user's telephone program on a PC has written: only the options and calls.
void applySoftClientData(const UserData& data);
void dropRestoredLabels();  // deletes those that still wait for the call server to name the buttons

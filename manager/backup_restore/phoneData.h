// Takes the user's data from the applications that own them, and gives restored ones back.
#pragma once

#include "manager/backup_restore/format/userData.h"

UserData allUserData();      // for his return to this phone
UserData presentUserData();  // the same, with those options that he has changed
UserData changedOptions();   // by the user, and nothing else

// With that of the file which this phone may not or cannot take over.
UserData dataForFile(UserData data, const UserData& file);

void recallChangedOptions(const UserData& data);

// As far as the administrator lets the user have them, and as they differ from what the phone has. What the file does
// not name among the options stays as it is. False: the flash has refused something.
bool applyRestoredData(const UserData& data, const UserData& phones);
void applySoftClientData(const UserData& data);  // its options and calls alone
void dropRestoredLabels();                       // those that still wait for the buttons are not for the next user

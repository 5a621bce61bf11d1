// Takes the user's data from the applications that own them, and gives restored ones back.
#pragma once

#include "manager/backup_restore/format/userData.h"

UserData collectUserData();
UserData collectUserData(const UserData& file);  // with that of his file which this phone may not or cannot take over

struct Applied {
    bool isStored = true;    // false: the flash has refused something
    bool labelsCut = false;  // so that the server's copy differs from the phone's
};
// As far as the administrator lets the user have them. What the file does not name among the options stays as it is.
Applied applyRestoredData(const UserData& data);
void applySoftClientData(const UserData& data);  // its options and calls alone

// Which of his options the user has changed, a bit each. The phone itself forgets that at a restart.
uint32_t changedOptions();
void markAsChanged(uint32_t options);

void dropRestoredLabels();  // those that still wait for the buttons are not for the next user

// Sets the data of the last user aside on the phone's flash. If only a guest or the user of a USB drive was here in the
// meantime, the user gets them back at his next login, with or without a backup server. Any task may call.
#pragma once

#include "core/messages/to/tunnel.h"
#include "manager/backup_restore/absentUsers.h"
#include "manager/backup_restore/keptData.h"

// --- The data owner. The phone remembers his hash even after it has forgotten his login ---
void noteDataOwner(const Credentials& user);  // does nothing while there is an owner
void forgetDataOwner();
std::string dataOwnerHash();  // empty: there is no owner

// Two users of one extension with different passwords are different users.
bool isHashOf(const Credentials& user, const std::string& ownerHash);

// --- The data set aside: of one user at a time ---
// Does not replace the data of another user: he is the phone's owner, and `data` are his guest's. False: the flash is
// full.
bool setDataAside(const KeptData& data, IfFlashIsFull ifFull);
std::optional<KeptData> dataAsideOf(const Credentials& user);  // none if they are another user's
void dropDataAside();

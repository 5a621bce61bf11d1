// Sets the data of the last user aside on the phone's flash. If only a guest or the user of a USB drive has used the
// phone since, the last user gets the data back at their next login, with or without a backup server. Any task may
// call.
#pragma once

#include "core/messages/to/tunnel.h"
#include "manager/backup_restore/absentUsers.h"
#include "manager/backup_restore/keptData.h"

// --- The data owner. The phone keeps the owner's hash even after it has forgotten their login ---
void noteDataOwner(const Credentials& user);  // a user has logged in. No effect while the data have an owner already
void forgetDataOwner();
std::string dataOwnerHash();  // empty: there is no owner

// Two users of one extension with different passwords are different users.
bool isHashOf(const Credentials& user, const std::string& ownerHash);

// --- The data set aside: of one user at a time ---
// If data of another user are set aside already, they stay, and `data` is not stored: the first ones are those of the
// phone's owner, and `data` is a guest's. Data without an owner hash are not stored either. False: the flash is full;
// `ifFull` decides whether the data are then kept in memory.
bool setDataAside(const KeptData& data, IfFlashIsFull ifFull);
std::optional<KeptData> dataAsideOf(const Credentials& user);  // none: no data of this user are set aside
void dropDataAside();                                          // deletes them

// Sets the last user's data aside on the phone's flash. If only temporary users (phoneUser.h) have had the phone since,
// the last user gets the data back at their next login, with or without a backup server. Any task may call.
#pragma once

#include "core/messages/to/tunnel.h"
#include "manager/backup_restore/absentUsers.h"
#include "manager/backup_restore/storedData.h"

// --- The data owner: the user whose data the phone has. Their hash stays until clearDataOwner() ---
void storeDataOwner(const Credentials& user);  // a user has logged in. No effect while the data have an owner already
void clearDataOwner();
std::string dataOwnerHash();  // empty: there is no owner

// Two users of one extension with different passwords are different users.
bool isHashOf(const Credentials& user, const std::string& ownerHash);

// --- The data set aside: of one user at a time ---
// Stores `data` in place of what the same user has left earlier. Stores nothing if another user's data are set aside,
// or if `data` has no owner hash. False only if the flash is full: `ifFull` then decides whether memory keeps them.
bool setDataAside(const StoredData& data, IfFlashIsFull ifFull);
std::optional<StoredData> dataAsideOf(const Credentials& user);  // none: no data of this user are set aside
void dropDataAside();                                            // deletes them

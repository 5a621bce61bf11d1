// Sets the previous user's data aside in the phone's flash. If only temporary users (phoneUser.h) have used the phone
// since, the user gets the data back at the next login, with or without a backup server. Thread-safe.
#pragma once

#include "core/messages/to/tunnel.h"
#include "manager/backup_restore/absentUsers.h"
#include "manager/backup_restore/storedData.h"

// --- The data owner: the user whose data the phone has. The user's hash is stored until clearDataOwner() ---
// Call after a login. Does nothing if the data already has an owner.
void storeDataOwner(const Credentials& user);
void clearDataOwner();
std::string dataOwnerHash();  // empty if there is no owner

// Users with the same extension but different passwords are different users.
bool isHashOf(const Credentials& user, const std::string& ownerHash);

// --- The data set aside, of one user at a time ---
// Stores `data`, and replaces what the same user has left earlier. Stores nothing if another user's data is already set
// aside, or if `data` has no owner hash.
//
// Returns true if `data` has been stored in the flash, or if it need not be stored for one of these reasons. Returns
// false if the flash is full; `ifFull` then decides whether the data is kept in memory.
bool setDataAside(const StoredData& data, IfFlashIsFull ifFull);
// Returns std::nullopt if no data of this user is set aside.
std::optional<StoredData> findDataSetAside(const Credentials& user);
void deleteDataSetAside();

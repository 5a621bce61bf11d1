// Merges the data of a user who has changed it on this phone and on another one.
#pragma once

#include "manager/backup_restore/format/userData.h"

// A three-way merge: what differs from `common` on one side has been added, changed or deleted there, and the result
// has that change. If both sides have changed the same value, such as one number of a contact, the phone wins. If one
// side has deleted a contact that the other side has changed, the contact stays. If `common` is empty, nothing is
// treated as deleted.
UserData merged(const UserData& common, const UserData& phone, const UserData& server);

bool isSame(UserData one, UserData other);  // ignores the order of the contacts, which each phone chooses

// Merges the data of a user who has changed them on this phone and at another one.
#pragma once

#include "manager/backup_restore/format/userData.h"

// A three-way merge: whatever differs from the common data at one side was added, changed or deleted there, and the
// result has that change. Where both sides have changed the same value, such as one number of a contact, the phone
// wins. If one side has deleted a contact and the other side has changed it, the contact stays. With empty common data,
// no entry counts as deleted.
UserData merged(const UserData& common, const UserData& phones, const UserData& servers);

bool isSame(UserData one, UserData other);  // the order of the contacts, which each phone chooses, does not count

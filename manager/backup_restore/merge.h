// The data of a user, of whom both the phone and the backup server may have news.
#pragma once

#include "manager/backup_restore/format/userData.h"

// What was entered, changed or deleted at one side since both had the common data, was so for both. Where both have
// changed the same, the phone's counts. With no common data nothing is taken away from either.
UserData merged(const UserData& common, const UserData& phones, const UserData& servers);

bool isSame(UserData one, UserData other);  // whatever the order of the contacts: each phone has its own

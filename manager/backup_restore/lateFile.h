// The user's file, when it could be read only some time after he has logged in: the phone has news of its own by then.
#pragma once

#include "manager/backup_restore/format/userData.h"

// What a phone has of its user before the file comes: nothing of a new one; all of the one before, but for his options.
enum class KnownUser { no, yes };

UserData completedBy(const UserData& file, UserData phones, KnownUser isKnown);

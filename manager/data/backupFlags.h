// What the applications tell the backup of the user's data. Any task may call.
#pragma once

#include "manager/data/dataTag.h"
#include "platform/questions/question.h"

// Marks an option or a volume that the user has changed. Only those are backed up; all others keep the site's values.
void setBRFlag(DATA_TAG tag);
bool hasBRFlag(DATA_TAG tag);
void clearBRFlags();  // for another user

bool is_backup_url_http();  // whether BRURI names a server
void requestBackup();       // does nothing without a server

// To be asked at log-off and at another user's login, before anything of the leaving user's data is deleted, and with
// no lock held. Stores the data on the flash.
inline Question<void()> userIsLeaving{"userIsLeaving"};

// To be asked before a guest takes the phone over from its user. Stores the user's data for his return. False: there is
// no room, and the guest must be refused.
inline Question<bool()> setUserDataAside{"setUserDataAside", true};

// The folder with the data of users who have logged off.
inline constexpr char ABSENT_USERS[] = "/VelorDir/customerdata/absentUsers/";

// What the applications tell the backup of the user's data. Any task may call.
#pragma once

#include "manager/data/dataTag.h"
#include "platform/questions/question.h"

// The backup carries an option or a volume only once the user has changed it, so that the others follow the site.
void setBRFlag(DATA_TAG tag);
bool hasBRFlag(DATA_TAG tag);
void clearBRFlags();  // for another user

bool is_backup_url_http();  // whether BRURI names a server
void requestBackup();       // if it does

// At log-off and at another user's login, with no lock held: the last moment at which the phone has all the data of who
// leaves. It waits for the flash.
inline Question<void()> userIsLeaving{"userIsLeaving"};

// Asked before somebody takes the phone over from its user for a while. False: that would cost him his data.
inline Question<bool()> userDataCanWait{"userDataCanWait", true};

// What the phone keeps of users who have left it.
inline constexpr char ABSENT_USERS[] = "/VelorDir/customerdata/absentUsers/";

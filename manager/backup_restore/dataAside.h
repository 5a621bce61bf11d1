// All data of the last user who has left, set aside on the phone's flash: if it was only for a while, as for a guest or
// the user of a USB drive, he finds them again, whether there is a backup server or not. Any task may call.
#pragma once

#include "core/messages/to/tunnel.h"
#include "manager/backup_restore/format/userData.h"

// Nothing if somebody's are there already: he is the owner, and this is his guest.
void setDataAside(const Credentials& user, const std::string& backupFile);

std::optional<UserData> dataAsideOf(const Credentials& user);  // who has an extension with another password is another
void dropDataAside();

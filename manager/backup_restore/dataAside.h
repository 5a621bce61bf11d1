// All data of the last user who has left, set aside on the phone's flash: if it was only for a while, as for a guest or
// the user of a USB drive, he finds them again, whether there is a backup server or not. Any task may call.
#pragma once

#include "core/messages/to/tunnel.h"
#include "manager/backup_restore/absentUsers.h"
#include "manager/backup_restore/keptData.h"

// Whose data the phone holds, until he leaves: it knows that even when his login is forgotten.
void noteDataOwner(const Credentials& user);  // unless there is one
void forgetDataOwner();

// What tells him from others without naming him. Who has his extension with another password is another.
std::string markOfDataOwner();
bool isMarkOf(const Credentials& user, const std::string& mark);

// His. Nothing if another's are there already: that one is the owner, and this is his guest. False: there is no room,
// and at best they last until the next restart.
bool setDataAside(const KeptData& data, WithoutRoom withoutRoom);

std::optional<KeptData> dataAsideOf(const Credentials& user);
void dropDataAside();

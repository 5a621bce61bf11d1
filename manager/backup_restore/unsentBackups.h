// The last backups of users who have left while the server was away. They wait on the phone's flash, and are joined
// with what the server has by then: he may have been at another phone.
#pragma once

#include "manager/backup_restore/backupServer.h"

namespace unsentBackups {

void keep(const std::string& fileName, const std::string& content);
void drop(const std::string& fileName);
bool isDelivered(const std::string& fileName, BackupServer& server);  // now or before
bool areDelivered(BackupServer& server);                              // all of them

}  // namespace unsentBackups

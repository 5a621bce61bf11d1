// The last backups of users who have left while the server was away. They wait on the phone's flash, and are joined
// with what the server has by then, if he has been at another phone.
#pragma once

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/dataOwner.h"

namespace unsentBackups {

struct Kept {
    uint32_t known = 0;  // the checksum of the server's file as this phone last knew it
    std::string content;
};
std::optional<Kept> read(const std::string& fileName);

void keep(const DataOwner::Backup& backup, uint32_t known);
bool deliver(const DataOwner::Backup& backup, uint32_t known, BackupServer& server);

void drop(const std::string& fileName);
bool isDelivered(const std::string& fileName, BackupServer& server);  // now or before
bool areDelivered(BackupServer& server);                              // all of them

}  // namespace unsentBackups

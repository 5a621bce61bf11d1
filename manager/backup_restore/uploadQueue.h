// The data of absent users that the backup server has yet to get. An entry stays for at least a day, and until the
// server is seen to have the data: a server may be away, or lose what it was given.
#pragma once

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/keptData.h"

namespace uploadQueue {

// Any task may call these. The file name is that of the user's file on the server.
void add(const KeptData& data);
std::optional<KeptData> find(const std::string& fileName);
void remove(const std::string& fileName);

// Merges each entry with the server's file and uploads the result. True when the queue is empty afterwards.
bool uploadAll(BackupServer& server);

}  // namespace uploadQueue

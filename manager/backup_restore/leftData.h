// What users had when they left. It stays on the phone's flash for a day at least, and until the backup server has
// shown that it has it all: it may be away, or lose what it has taken.
#pragma once

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/keptData.h"

namespace leftData {

// Any task may call these.
void keep(const KeptData& data);
std::optional<KeptData> read(const std::string& fileName);
void drop(const std::string& fileName);

// Each is joined with what the server has of that user. False: there will be more to do.
bool deliver(BackupServer& server);

}  // namespace leftData

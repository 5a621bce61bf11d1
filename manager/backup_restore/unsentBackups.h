// What users had when they left, as it was to go to the backup server. It waits on the phone's flash until the server
// has shown some time later that it has it all: it may have been away, or have lost what it took.
#pragma once

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/keptData.h"

namespace unsentBackups {

// Any task may call these.
void keep(const KeptData& data);
std::optional<KeptData> read(const std::string& fileName);
void drop(const std::string& fileName);

enum class Look { first, later };
bool areDelivered(BackupServer& server, Look look);  // and joined with what it had; the later look drops those

}  // namespace unsentBackups

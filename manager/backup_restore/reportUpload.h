// Reports go to the backup server. One about the phone that cannot stays on its flash.
#pragma once

#include "core/debug/phoneReport.h"
#include "manager/backup_restore/backupServer.h"

void handleReport(PhoneReportKind kind, BackupServer& server);

// Makes a report and sends it to the backup server. A report about the phone is stored on the flash if that fails.
#pragma once

#include "core/debug/phoneReport.h"
#include "manager/backup_restore/backupServer.h"

void handleReport(PhoneReportKind kind, BackupServer& server);

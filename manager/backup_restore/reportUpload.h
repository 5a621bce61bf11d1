// Makes a report and sends it to the backup server. If it cannot be sent, a report of the kind PhoneReportKind::phone
// is stored on the flash; an audio report is not.
#pragma once

#include "core/debug/phoneReport.h"
#include "manager/backup_restore/backupServer.h"

void handleReport(PhoneReportKind kind, BackupServer& server);

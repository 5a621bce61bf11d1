// Creates a report and sends it to the backup server. If that fails, a report of the kind PhoneReportKind::phone is
// stored in the flash, but an audio report is lost.
#pragma once

#include "core/debug/phoneReport.h"
#include "manager/backup_restore/backupServer.h"

void handleReport(PhoneReportKind kind, BackupServer& server);

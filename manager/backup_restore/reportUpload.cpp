#include "manager/backup_restore/reportUpload.h"

#include "core/log/eventLog.h"
#include "manager/audio/audioAdaptor.h"
#include "manager/backup_restore/progress.h"
#include "manager/data/backupFlags.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "manager/resources/texts/textIds.h"
#include "platform/tasks/taskLib.h"

namespace {

void SaveReportOnFlash(const std::string& extension) {
    constexpr auto TIME_TO_READ = 1s;
    constexpr int SECONDS = 3;
    taskDelay(TIME_TO_READ);
    showBackupProgress(TEXT_SAVING_TO_FLASH);
    const bool isSaved = storePhoneReport(PhoneReportKind::phone, extension);
    taskDelay(TIME_TO_READ);
    showBackupProgress(isSaved ? SK_DONE : PROMPT_BACKUP_FAILED, SECONDS);
}

}  // namespace

void handleReport(PhoneReportKind kind, BackupServer& server) {
    constexpr size_t MAX_SMALL_OFFICE_SIZE = 130000;
    if (kind == PhoneReportKind::audio)
        audioAdaptor().GenerateAudioReport();
    const auto report = isZpxMode ? makePhoneReport(kind, MAX_SMALL_OFFICE_SIZE) : makePhoneReport(kind);
    if (!report)
        return logFailure("CBRTransfer::handleReport() Failed to generate report file");
    const std::string extension = setting<eDATA_NVPHONEXT>();
    if (is_backup_url_http()) {
        const auto name = reportFileName(kind, extension);
        const bool isSent = name && server.put({*name}, *report);
        showBackupProgress(isSent ? PROMPT_BACKUP_SUCCESSFUL : PROMPT_BACKUP_FAILED, SHORT_NOTICE_SECONDS);
        if (isSent)
            return;
        logFailure("CBRTransfer::handleReport() Failed to send report file");
    } else {
        logWarning("CBRTransfer::handleReport() BR URI is illegal");
    }
    if (kind == PhoneReportKind::phone)
        SaveReportOnFlash(extension);
}

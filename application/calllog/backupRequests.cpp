#include "application/calllog/backupRequests.h"

#include "core/messages/sendToTask.h"
#include "core/messages/to/backup.h"
#include "manager/data/setting.h"

void BackupRequests::markChanged() {
    if (setting<eDATA_CLBACKUPTIMESTAT>() == 0)
        return requestNow();
    m_pending = true;
    startTimer();
}

void BackupRequests::requestNow() {
    m_pending = false;
    if (!setting<eDATA_BRURI>().empty() && setting<eDATA_LOGBACKUP>() != 0 && setting<eDATA_MODEL4>() != "5310")
        sendToTask(TASK_BACKUPRESTORE, BACK_UP_SILENTLY);
}

void BackupRequests::startTimer() {
    if (!m_timer.isRunning() && !setting<eDATA_BRURI>().empty())
        m_timer.start(std::chrono::minutes(setting<eDATA_CLBACKUPTIME>()), TASK_CALLLOG, CALL_LOG_BACKUP_DUE);
}

void BackupRequests::requestPending() {
    m_timer.cancel();
    if (m_pending)
        requestNow();
}

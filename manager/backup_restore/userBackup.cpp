#include "manager/backup_restore/userBackup.h"

#include <utility>

#include "core/log/eventLog.h"
#include "core/messages/caughtUp.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/backup.h"
#include "core/messages/to/backupResults.h"
#include "core/messages/to/callLog.h"
#include "core/messages/to/phone.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "manager/backup_restore/lateFile.h"
#include "manager/backup_restore/phoneData.h"
#include "manager/backup_restore/progress.h"
#include "manager/data/backupFlags.h"
#include "manager/resources/texts/textIds.h"
#include "platform/files/atomicWrite.h"
#include "platform/tasks/taskLib.h"

namespace {

enum TransferState { NONE, IN_PROGRESS, SUCCEEDED, FAILED };  // of LASTBACKUP and LASTRETRIEVAL
enum Operation { BACKUP = 1, RESTORE = 2 };                   // of LASTBKRESTOP

// They hear of a new user when this task does, and must have cleared the last one's data before his come.
void letApplicationsCatchUp() {
    constexpr auto PATIENCE = 5s;
    for (const TaskNumber task : {TASK_ADDRBK, TASK_CALLLOG, TASK_PHONE})
        caughtUp(task, PATIENCE);
}

// A new user's phone is almost empty: that must not replace his file before the phone has it or knows of none, not
// after a restart either.
constexpr char RESTORE_AWAITED[] = "/VelorDir/customerdata/restoreAwaited";

}  // namespace

UserBackup::UserBackup(BackupServer& server, DataOwner& owner)
    : m_server(server), m_owner(owner), m_awaitsRestore(readWholeFile(RESTORE_AWAITED).has_value()) {
    setSetting<eDATA_LASTBACKUP>(NONE);
    setSetting<eDATA_LASTRETRIEVAL>(NONE);
}

void UserBackup::hasLoggedIn(bool isAnother) {
    const bool hasStayed = !isAnother && m_owner.fileToRestore();
    m_fileIsBehind = hasStayed && (m_hasHeldBack || setting<eDATA_LASTBACKUP>() == FAILED);
    m_hasHisData = hasStayed && (m_hasHisData || !m_mustReadFile);
    m_owner.hasLoggedIn(isAnother);
    m_mustReadFile = true;
    if (!isAnother)
        return;
    clearBRFlags();
    dropRestoredLabels();
    m_server.forgetUser();
    m_laterBackup.cancel();
    setAwaitsRestore(true);
    m_hasHeldBack = false;
}

// From now on another phone may know better, even if he comes back.
void UserBackup::hasLeft() {
    if (m_owner.hasLeft())
        setAwaitsRestore(true);
}

void UserBackup::setAwaitsRestore(bool awaits) {
    if (std::exchange(m_awaitsRestore, awaits) == awaits)
        return;
    if (!awaits)
        remove_tree(RESTORE_AWAITED);
    else if (mkdirParents(RESTORE_AWAITED) != 0 || !atomicWrite(phonePath(RESTORE_AWAITED), "1"))
        logWarning("Cannot write %s", RESTORE_AWAITED);
}

void UserBackup::backUp(Wish wish) {
    if (wish != Wish::usersOwn && (!is_backup_url_http() || !hasReadServersFile())) {
        m_hasHeldBack = true;
        return;
    }
    const std::optional<DataOwner::Backup> backup = m_owner.backup();
    if (!backup && wish != Wish::usersOwn)  // who asks for it is told that there is none
        return;
    setSetting<eDATA_LASTBKRESTOP>(BACKUP);
    setSetting<eDATA_LASTBACKUP>(IN_PROGRESS);
    if (wish != Wish::silent)
        showProgress(PROMPT_BACKUP_IN_PROGRESS);
    const bool isStored = backup && m_server.put({backup->fileName}, backup->content);
    if (isStored) {
        m_owner.noteFile(parseBackupFile(backup->content).value_or(UserData()));
        setAwaitsRestore(false);
        m_mustReadFile = m_hasHeldBack = false;
    }
    setSetting<eDATA_LASTBACKUP>(isStored ? SUCCEEDED : FAILED);
    if (!isStored || wish != Wish::silent)
        showProgress(isStored ? PROMPT_BACKUP_SUCCESSFUL : PROMPT_BACKUP_FAILED, A_MOMENT);
}

bool UserBackup::hasReadServersFile() {
    if (!m_mustReadFile)
        return true;
    const auto fileName = m_owner.fileToRestore();
    if (!fileName || !fetchAndApply(*fileName, Occasion::beforeBackup))
        return false;
    finishRestore();
    tellOptions(RESTORE_IS_OVER);
    return true;
}

void UserBackup::restore() {
    const auto fileName = m_owner.fileToRestore();
    if (!fileName)
        return;
    setSetting<eDATA_LASTBKRESTOP>(RESTORE);
    setSetting<eDATA_LASTRETRIEVAL>(IN_PROGRESS);
    showRestoreProgress(TEXT_RETRIEVAL_IN_PROGRESS);
    const bool isRestored = fetchAndApply(*fileName, m_fileIsBehind ? Occasion::beforeBackup : Occasion::login);
    setSetting<eDATA_LASTRETRIEVAL>(isRestored ? SUCCEEDED : FAILED);
    showRestoreProgress(isRestored ? PROMPT_RETRIEVAL_SUCCESSFUL : PROMPT_RETRIEVAL_FAILED, A_WHILE);
    sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN);
    if (isRestored)
        finishRestore();
}

void UserBackup::finishRestore() {
    setAwaitsRestore(false);
    m_mustReadFile = m_hasHisData = false;
    m_restoreDone = true;
    if (std::exchange(m_fileIsBehind, false))
        backUpOnceLabelsAreSaved();
    if (setting<eDATA_CALL_LOG_JOURNAL>() == 1)
        sendToTask(TASK_CALLLOG, CALL_LOG_RESTORED);
    applyRingPattern();
}

bool UserBackup::fetchAndApply(const std::string& fileName, Occasion occasion) {
    const Fetched file = m_server.get({fileName});
    letApplicationsCatchUp();
    if (file.outcome == Fetched::failed || m_owner.fileToRestore() != fileName)
        return false;
    if (file.outcome == Fetched::absent) {
        if (std::exchange(m_hasHeldBack, false))
            backUpOnceLabelsAreSaved();
        return true;
    }
    if (occasion == Occasion::login)
        showRestoreProgress(TEXT_FILE_OBTAINED_PLEASE_WAIT);
    const auto data = parseBackupFile(file.content);
    if (!data) {
        logWarning("%s is no backup file, or too large", fileName.c_str());
        return false;
    }
    const bool hasNews = !m_hasHisData || !m_owner.knowsFile(*data);
    m_owner.noteFile(*data);
    if (hasNews && !apply(*data, occasion))
        return false;
    if (setting<eDATA_CALL_LOG_JOURNAL>() == 1)
        mergeSoftClientData(fileName, file.lastModified);
    return true;
}

// False: the flash has refused something.
bool UserBackup::apply(const UserData& file, Occasion occasion) {
    const KnownUser isKnown = m_awaitsRestore ? KnownUser::no : KnownUser::yes;
    const Applied applied =
        applyRestoredData(occasion == Occasion::beforeBackup ? completedBy(file, collectUserData(), isKnown) : file);
    if (applied.labelsCut)
        backUpOnceLabelsAreSaved();
    return applied.isStored;
}

// The user's program on a PC leaves a file of its own, which counts if it is the newer one.
void UserBackup::mergeSoftClientData(const std::string& fileName, const std::string& lastModified) {
    const size_t prefixEnd = fileName.rfind('_');
    if (lastModified.empty() || prefixEnd == std::string::npos)
        return;
    const std::string name = fileName.substr(0, prefixEnd + 1) + "ArixCdata.txt";
    const auto data = parseBackupFile(m_server.get({.name = name, .ifModifiedSince = lastModified}).content);
    if (!data || m_owner.fileToRestore() != fileName)
        return;
    applySoftClientData(*data);
    backUpOnceLabelsAreSaved();
    if (setting<eDATA_CLBACKUPTIMESTAT>() != 0)
        sendToTask(TASK_CALLLOG, START_CALL_LOG_BACKUP_TIMER);
}

void UserBackup::backUpOnceLabelsAreSaved() {
    m_laterBackup.start(2s, TASK_BACKUPRESTORE, BACK_UP_SILENTLY);
}

// The server knows only the classic rings, and leaves alone a user who has one of the others.
void UserBackup::SetServerRingPattern(int index) {
    constexpr int LAST_CLASSIC_RING = 8;
    if (setting<eDATA_PERSONALWAV>() > LAST_CLASSIC_RING)
        return;
    m_ringPattern = index;
    if (m_restoreDone || !is_backup_url_http())
        applyRingPattern();
}

void UserBackup::applyRingPattern() {
    const auto index = std::exchange(m_ringPattern, std::nullopt);
    if (!index || setting<eDATA_PERSONALWAV>() == *index + 1)
        return;
    setSetting<eDATA_PERSONALWAV>(*index + 1);
    setSetting<eDATA_PERSONALRING>(*index);
    setBRFlag(eDATA_PERSONALWAV);
    setBRFlag(eDATA_PERSONALRING);
    backUpOnceLabelsAreSaved();
}

void UserBackup::ResetFlags() {
    m_restoreDone = false;
    m_ringPattern.reset();
}

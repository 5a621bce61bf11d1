#include "manager/backup_restore/userBackup.h"

#include <utility>

#include "application/calllog/callLogData.h"
#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/backup.h"
#include "core/messages/to/backupResults.h"
#include "core/messages/to/callLog.h"
#include "core/messages/to/phone.h"
#include "core/messages/waitForQueuedMessages.h"
#include "manager/backup_restore/dataAside.h"
#include "manager/backup_restore/merge.h"
#include "manager/backup_restore/phoneData.h"
#include "manager/backup_restore/progress.h"
#include "manager/backup_restore/uploadQueue.h"
#include "manager/data/backupFlags.h"
#include "manager/data/phoneUser.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/resources/texts/textIds.h"
#include "platform/board/phoneClock.h"
#include "platform/tasks/taskLib.h"

namespace {

enum TransferState { NONE, IN_PROGRESS, SUCCEEDED, FAILED };  // values of LASTBACKUP and LASTRETRIEVAL
enum Operation { BACKUP = 1, RESTORE = 2 };                   // values of LASTBKRESTOP

// At a login, the applications delete the previous user's data. They must finish before the new user's data is applied.
void waitForApplications() {
    constexpr auto TIMEOUT = 5s;
    for (const TaskNumber task : {TASK_ADDRBK, TASK_CALLLOG, TASK_PHONE})
        waitForQueuedMessages(task, TIMEOUT);
}

}  // namespace

UserBackup::UserBackup(BackupServer& server, DataOwner& owner) : m_server(server), m_owner(owner) {
    setSetting<eDATA_LASTBACKUP>(NONE);
    setSetting<eDATA_LASTRETRIEVAL>(NONE);
    m_server.retries().retrySoon();
}

void UserBackup::onLogin(bool isAnotherUser) {
    if (isAnotherUser) {
        clearBRFlags();
        dropRestoredLabels();
        m_server.clearUser();
        m_laterBackup.cancel();
    }
    m_owner.onLogin();
    m_hasReadFile = m_needsUpload = false;
}

// Uploads at once, since the user may log in at another phone in a moment.
void UserBackup::uploadDataOfAbsentUsers() {
    if (!is_backup_url_http())
        return;
    uploadQueued();
    m_server.retries().retrySoon();
}

bool UserBackup::uploadQueued() {
    if (m_isQueueOutdated && IsSystemTimeSet()) {
        uploadQueue::removeOutdated();
        m_isQueueOutdated = false;
    }
    return uploadQueue::uploadAll(m_server,
                                  m_isQueueOutdated ? uploadQueue::Entries::neverOnServer : uploadQueue::Entries::all);
}

void UserBackup::restoreDataSetAside() {
    const auto fileName = m_owner.serverFileName();
    if (!fileName)
        return;
    waitForApplications();
    const Credentials user = currentCredentials();
    storeDataOwner(user);
    const auto aside = findDataSetAside(user);
    auto queued = uploadQueue::find(*fileName);
    if (queued && !queued->ownerHash.empty() && !isHashOf(user, queued->ownerHash))
        queued.reset();  // stored with another password: perhaps another user's
    if (const auto& last = aside ? aside : queued)
        CCallLogData::instance().addUnseen(last->phoneFile.data.unseenCalls);
    for (const auto& data : {aside, queued})
        if (data && !restoreStored(*data))
            return;
    if (aside || !isTemporaryUser(phoneUser()))
        deleteDataSetAside();
    if (queued)
        uploadQueue::remove(*fileName);
}

// Merges data that the phone has kept for the user into what they have entered since the login. Returns false if the
// flash is full or the user has left.
bool UserBackup::restoreStored(const StoredData& data) {
    auto current = m_owner.data();
    if (!current)
        return false;
    UserFile& own = current->phoneFile;
    if (!applyRestoredData(merged({}, own.data, data.phoneFile.data), own.data))
        return false;
    own.addVersionsOf(data.phoneFile);
    current->commonFile = data.commonFile;
    current->pendingUpload = data.pendingUpload;
    m_owner.save(*current);
    notifyOptions(USER_DATA_APPLIED);
    sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN);
    return true;
}

// Merges the server's file into the phone's data first, since another phone may have changed it.
void UserBackup::backUp(Reason reason) {
    const bool isByUser = reason == Reason::byUser;
    const auto fileName = m_owner.serverFileName();
    if (!isByUser && (!fileName || !is_backup_url_http()))
        return;
    const auto found = fileName ? fetchAndApply(*fileName, RestoreMode::merge) : FetchedUserFile::failed;
    if (found == FetchedUserFile::maybeMissing && !isByUser) {
        m_needsUpload = true;
        return;
    }
    const std::optional<StoredData> data = m_owner.data();
    if (!data && !isByUser)  // the user has just left
        return;
    if (!data || found == FetchedUserFile::failed || (found == FetchedUserFile::unreadable && !isByUser))
        return endBackup(false, reason);
    setSetting<eDATA_LASTBKRESTOP>(BACKUP);
    setSetting<eDATA_LASTBACKUP>(IN_PROGRESS);
    if (isByUser || reason == Reason::automatic)
        showBackupProgress(PROMPT_BACKUP_IN_PROGRESS);
    endBackup(upload(*data), reason);
}

// The pending upload is saved first, since the server may receive the file although its response is lost.
bool UserBackup::upload(StoredData data) {
    data.phoneFile.addVersion(m_owner.nextVersion());
    data.pendingUpload = data.phoneFile;
    m_owner.save(data);
    if (!m_server.put({data.phoneFile.name}, contentOf(data.phoneFile)))
        return false;
    data.recordServerFile(data.phoneFile);
    m_owner.save(data);
    return true;
}

void UserBackup::endBackup(bool isStored, Reason reason) {
    setSetting<eDATA_LASTBACKUP>(isStored ? SUCCEEDED : FAILED);
    m_needsUpload = !isStored;
    if (isStored ? reason != Reason::silent : reason != Reason::retry)
        showBackupProgress(isStored ? PROMPT_BACKUP_SUCCESSFUL : PROMPT_BACKUP_FAILED, SHORT_NOTICE_SECONDS);
    if (m_needsUpload)
        m_server.retries().retrySoon();
}

bool UserBackup::tryAgain() {
    const bool areUploaded = uploadQueued();
    const auto fileName = m_owner.serverFileName();
    if (!fileName || !is_backup_url_http())
        return areUploaded;
    if (!m_hasReadFile && fetchAndApply(*fileName, RestoreMode::merge) == FetchedUserFile::found) {
        setSetting<eDATA_LASTRETRIEVAL>(SUCCEEDED);
        showRestoreProgress(PROMPT_RETRIEVAL_SUCCESSFUL, SHORT_NOTICE_SECONDS);
        sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN);
    }
    if (m_hasReadFile && m_needsUpload)
        backUp(Reason::retry);
    return areUploaded && m_hasReadFile && !m_needsUpload;
}

void UserBackup::restore(RestoreMode mode) {
    const auto fileName = m_owner.serverFileName();
    if (!fileName)
        return;
    setSetting<eDATA_LASTBKRESTOP>(RESTORE);
    setSetting<eDATA_LASTRETRIEVAL>(IN_PROGRESS);
    showRestoreProgress(TEXT_RETRIEVAL_IN_PROGRESS);
    const auto found = fetchAndApply(*fileName, mode);
    const bool isEmpty = found == FetchedUserFile::maybeMissing || found == FetchedUserFile::missing;
    const bool isRestored = found == FetchedUserFile::found || (isEmpty && mode == RestoreMode::merge);
    setSetting<eDATA_LASTRETRIEVAL>(isRestored ? SUCCEEDED : FAILED);
    showRestoreProgress(isRestored ? PROMPT_RETRIEVAL_SUCCESSFUL : PROMPT_RETRIEVAL_FAILED, LONG_NOTICE_SECONDS);
    sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN);
    notifyCallLog();
    if (!isRestored)
        m_server.retries().retrySoon();
    else if (m_needsUpload)
        scheduleSilentBackup();
}

// The call log now adds the calls that the call server has stored for the user. It waits for the restore, which may
// replace the entire log.
void UserBackup::notifyCallLog() {
    if (setting<eDATA_CALL_LOG_JOURNAL>() == 1 && m_owner.serverFileName())
        sendToTask(TASK_CALLLOG, CALL_LOG_RESTORED);
}

FetchedUserFile::Outcome UserBackup::fetchAndApply(const std::string& fileName, RestoreMode mode) {
    waitForApplications();
    const auto before = m_owner.data();
    if (!before)
        return FetchedUserFile::failed;
    m_owner.save(*before);  // in case the power fails during the request
    const FetchedUserFile fetched = m_server.getUserFile({fileName}, before->commonFile);
    auto kept = m_owner.data();
    if (!kept || kept->phoneFile.name != fileName)
        return FetchedUserFile::failed;
    const bool isMissing = fetched.outcome == FetchedUserFile::missing && mode == RestoreMode::merge;
    if (fetched.outcome != FetchedUserFile::found && !isMissing)
        return fetched.outcome;
    if (mode == RestoreMode::replace)
        showRestoreProgress(TEXT_FILE_OBTAINED_PLEASE_WAIT);
    const UserData result = mode == RestoreMode::replace ? fetched.file.data : kept->mergedForCurrentUser(fetched.file);
    if (!m_hasReadFile || result != kept->phoneFile.data) {
        if (!applyRestoredData(result, kept->phoneFile.data))
            return FetchedUserFile::failed;
        notifyOptions(USER_DATA_APPLIED);
    }
    // A file that contains another user's name must be written again. A name that is only truncated does not matter.
    m_needsUpload = !isSame(result, fetched.file.data) || !fetched.file.includes(kept->commonFile) ||
                    !fileName.starts_with(fetched.file.name);
    kept->recordServerFile(fetched.file);
    m_owner.save(*kept);
    if (setting<eDATA_CALL_LOG_JOURNAL>() == 1 && (!m_hasReadFile || mode == RestoreMode::replace))
        handleSoftClientData(fileName, fetched);
    m_hasReadFile = true;
    applyRingPattern();
    return fetched.outcome;
}

// The user's softphone writes a file of its own. If that is newer than the phone's, its changes are merged.
void UserBackup::handleSoftClientData(const std::string& fileName, const FetchedUserFile& fetched) {
    const size_t prefixEnd = fileName.rfind('_');
    if (fetched.lastModified.empty() || prefixEnd == std::string::npos)
        return;
    const std::string name = fileName.substr(0, prefixEnd + 1) + "ArixCdata.txt";
    const auto data = parseBackupFile(m_server.get({.name = name, .ifModifiedSince = fetched.lastModified}).content);
    const auto kept = m_owner.data();
    if (!data || !kept || kept->phoneFile.name != fileName)
        return;
    applySoftClientData(merged(fetched.file.data, kept->phoneFile.data, *data));
    scheduleSilentBackup();
    if (setting<eDATA_CLBACKUPTIMESTAT>() != 0)
        sendToTask(TASK_CALLLOG, START_CALL_LOG_BACKUP_TIMER);
}

void UserBackup::scheduleSilentBackup() {
    m_laterBackup.start(2s, TASK_BACKUPRESTORE, BACK_UP_SILENTLY);
}

void UserBackup::SetServerRingPattern(int index) {
    m_ringPattern = index;
    if (m_hasReadFile || !is_backup_url_http())
        applyRingPattern();
}

// The call server knows only the classic rings: a user who has chosen another one keeps it.
void UserBackup::applyRingPattern() {
    constexpr int LAST_CLASSIC_RING = 8;
    const auto index = std::exchange(m_ringPattern, std::nullopt);
    const int current = setting<eDATA_PERSONALWAV>();
    if (!index || current > LAST_CLASSIC_RING || current == *index + 1)
        return;
    setSetting<eDATA_PERSONALWAV>(*index + 1);
    setSetting<eDATA_PERSONALRING>(*index);
    setBRFlag(eDATA_PERSONALWAV);
    setBRFlag(eDATA_PERSONALRING);
    scheduleSilentBackup();
}

void UserBackup::ResetFlags() {
    m_hasReadFile = false;
    m_ringPattern.reset();
}

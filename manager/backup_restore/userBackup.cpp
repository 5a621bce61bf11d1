#include "manager/backup_restore/userBackup.h"

#include <utility>

#include "application/calllog/callLogData.h"
#include "core/log/eventLog.h"
#include "core/messages/caughtUp.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/backup.h"
#include "core/messages/to/backupResults.h"
#include "core/messages/to/callLog.h"
#include "core/messages/to/phone.h"
#include "manager/backup_restore/dataAside.h"
#include "manager/backup_restore/leftData.h"
#include "manager/backup_restore/merge.h"
#include "manager/backup_restore/phoneData.h"
#include "manager/backup_restore/progress.h"
#include "manager/data/backupFlags.h"
#include "manager/data/phoneUser.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/resources/texts/textIds.h"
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

}  // namespace

UserBackup::UserBackup(BackupServer& server, DataOwner& owner) : m_server(server), m_owner(owner) {
    setSetting<eDATA_LASTBACKUP>(NONE);
    setSetting<eDATA_LASTRETRIEVAL>(NONE);
    m_server.retries().soon();
}

void UserBackup::hasLoggedIn(bool isAnother) {
    if (isAnother) {
        clearBRFlags();
        dropRestoredLabels();
        m_server.forgetUser();
        m_laterBackup.cancel();
    }
    m_owner.hasLoggedIn();
    m_hasRead = m_isBehind = false;
}

// He may be at another phone in a moment.
void UserBackup::hasLeft() {
    if (!is_backup_url_http())
        return;
    leftData::deliver(m_server);
    m_server.retries().soon();
}

void UserBackup::returnDataAside() {
    const auto fileName = m_owner.fileToRestore();
    if (!fileName)
        return;
    letApplicationsCatchUp();
    const Credentials user = currentCredentials();
    noteDataOwner(user);
    const auto aside = dataAsideOf(user);
    auto left = leftData::read(*fileName);
    if (left && !left->owner.empty() && !isMarkOf(user, left->owner))
        left.reset();  // he gets them from the server, if that knows him
    if (const auto& last = aside ? aside : left)
        CCallLogData::instance().addUnseen(last->own.data.unseenCalls);
    for (const auto& data : {aside, left})
        if (data && !hasTakenBack(*data))
            return;
    if (aside || !hasPhoneForAWhile(phoneUser()))
        dropDataAside();
    if (left)
        leftData::drop(*fileName);
}

// What he has entered since his login stays. False: the flash has refused something.
bool UserBackup::hasTakenBack(const KeptData& data) {
    auto present = m_owner.data();
    if (!present)
        return false;
    UserFile& own = present->own;
    if (!applyRestoredData(merged({}, own.data, data.own.data), own.data))
        return false;
    own.learnFrom(data.own);
    present->common = data.common;
    present->written = data.written;
    m_owner.note(*present);
    tellOptions(USER_DATA_APPLIED);
    sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN);
    return true;
}

// What another phone may have written since is taken over first. Only the user himself replaces what cannot be read.
void UserBackup::backUp(Wish wish) {
    const bool isByHand = wish == Wish::usersOwn;
    const auto fileName = m_owner.fileToRestore();
    if (!isByHand && (!fileName || !is_backup_url_http()))
        return;
    const auto found = fileName ? read(*fileName, Wanted::news) : FetchedUserFile::failed;
    if (found == FetchedUserFile::missing && !isByHand) {
        m_isBehind = true;
        return;
    }
    const std::optional<KeptData> data = m_owner.data();
    if (!data && !isByHand)  // he has just left
        return;
    if (!data || found == FetchedUserFile::failed || (found == FetchedUserFile::unreadable && !isByHand))
        return endBackup(false, wish);
    setSetting<eDATA_LASTBKRESTOP>(BACKUP);
    setSetting<eDATA_LASTBACKUP>(IN_PROGRESS);
    if (isByHand || wish == Wish::automatic)
        showProgress(PROMPT_BACKUP_IN_PROGRESS);
    endBackup(hasReplacedFile(*data), wish);
}

// The server may have taken it though its answer is lost.
bool UserBackup::hasReplacedFile(KeptData data) {
    data.own.isWritten(m_owner.nextWriting());
    data.written = data.own;
    m_owner.note(data);
    if (!m_server.put({data.own.name}, contentOf(data.own)))
        return false;
    data.noteRead(data.own);
    m_owner.note(data);
    return true;
}

void UserBackup::endBackup(bool isStored, Wish wish) {
    setSetting<eDATA_LASTBACKUP>(isStored ? SUCCEEDED : FAILED);
    m_isBehind = !isStored;
    if (isStored ? wish != Wish::silent : wish != Wish::again)
        showProgress(isStored ? PROMPT_BACKUP_SUCCESSFUL : PROMPT_BACKUP_FAILED, A_MOMENT);
    if (m_isBehind)
        m_server.retries().soon();
}

bool UserBackup::tryAgain() {
    const bool areDelivered = leftData::deliver(m_server);
    const auto fileName = m_owner.fileToRestore();
    if (!fileName || !is_backup_url_http())
        return areDelivered;
    if (!m_hasRead && read(*fileName, Wanted::news) == FetchedUserFile::whole) {
        setSetting<eDATA_LASTRETRIEVAL>(SUCCEEDED);
        showRestoreProgress(PROMPT_RETRIEVAL_SUCCESSFUL, A_MOMENT);
        sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN);
    }
    if (m_hasRead && m_isBehind)
        backUp(Wish::again);
    return areDelivered && m_hasRead && !m_isBehind;
}

void UserBackup::restore(Wanted wanted) {
    const auto fileName = m_owner.fileToRestore();
    if (!fileName)
        return;
    setSetting<eDATA_LASTBKRESTOP>(RESTORE);
    setSetting<eDATA_LASTRETRIEVAL>(IN_PROGRESS);
    showRestoreProgress(TEXT_RETRIEVAL_IN_PROGRESS);
    const auto found = read(*fileName, wanted);
    const bool isEmpty = found == FetchedUserFile::missing || found == FetchedUserFile::absent;
    const bool isRestored = found == FetchedUserFile::whole || (isEmpty && wanted == Wanted::news);
    setSetting<eDATA_LASTRETRIEVAL>(isRestored ? SUCCEEDED : FAILED);
    showRestoreProgress(isRestored ? PROMPT_RETRIEVAL_SUCCESSFUL : PROMPT_RETRIEVAL_FAILED, A_WHILE);
    sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN);
    tellCallLog();
    if (!isRestored)
        m_server.retries().soon();
    else if (m_isBehind)
        backUpOnceLabelsAreSaved();
}

// The calls that the call server has kept for him were waiting, for a restore may replace all. One that comes late does
// not.
void UserBackup::tellCallLog() {
    if (setting<eDATA_CALL_LOG_JOURNAL>() == 1 && m_owner.fileToRestore())
        sendToTask(TASK_CALLLOG, CALL_LOG_RESTORED);
}

FetchedUserFile::Outcome UserBackup::read(const std::string& fileName, Wanted wanted) {
    letApplicationsCatchUp();
    const auto before = m_owner.data();
    if (!before)
        return FetchedUserFile::failed;
    m_owner.note(*before);  // a power cut may come before the answer
    const FetchedUserFile servers = m_server.getUserFile({fileName}, before->common);
    auto his = m_owner.data();
    if (!his || his->own.name != fileName)
        return FetchedUserFile::failed;
    const bool isAbsent = servers.outcome == FetchedUserFile::absent && wanted == Wanted::news;
    if (servers.outcome != FetchedUserFile::whole && !isAbsent)
        return servers.outcome;
    if (wanted == Wanted::everything)
        showRestoreProgress(TEXT_FILE_OBTAINED_PLEASE_WAIT);
    const UserData joined = wanted == Wanted::everything ? servers.file.data : his->joinedWith(servers.file);
    if (!m_hasRead || joined != his->own.data) {
        if (!applyRestoredData(joined, his->own.data))
            return FetchedUserFile::failed;
        tellOptions(USER_DATA_APPLIED);
    }
    // A file that bears another user's name needs a new one. That of half a file may be cut off, too.
    m_isBehind = !isSame(joined, servers.file.data) || !servers.file.knows(his->common) ||
                 !fileName.starts_with(servers.file.name);
    his->noteRead(servers.file);
    m_owner.note(*his);
    if (setting<eDATA_CALL_LOG_JOURNAL>() == 1 && (!m_hasRead || wanted == Wanted::everything))
        takeSoftClientData(fileName, servers);
    m_hasRead = true;
    applyRingPattern();
    return servers.outcome;
}

// The user's program on a PC leaves a file of its own, made from this one, which counts if it is the newer one.
void UserBackup::takeSoftClientData(const std::string& fileName, const FetchedUserFile& servers) {
    const size_t prefixEnd = fileName.rfind('_');
    if (servers.lastModified.empty() || prefixEnd == std::string::npos)
        return;
    const std::string name = fileName.substr(0, prefixEnd + 1) + "ArixCdata.txt";
    const auto data = parseBackupFile(m_server.get({.name = name, .ifModifiedSince = servers.lastModified}).content);
    const auto his = m_owner.data();
    if (!data || !his || his->own.name != fileName)
        return;
    applySoftClientData(merged(servers.file.data, his->own.data, *data));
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
    if (m_hasRead || !is_backup_url_http())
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
    m_hasRead = false;
    m_ringPattern.reset();
}

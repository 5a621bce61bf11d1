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
#include "manager/backup_restore/changedOptions.h"
#include "manager/backup_restore/dataAside.h"
#include "manager/backup_restore/lateFile.h"
#include "manager/backup_restore/phoneData.h"
#include "manager/backup_restore/progress.h"
#include "manager/backup_restore/unsentBackups.h"
#include "manager/data/backupFlags.h"
#include "manager/data/dataMgr.h"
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

const std::string FOLDER = "/VelorDir/customerdata/";

// Labels settle by themselves after a login.
bool hasNewsSince(UserData before) {
    const UserData now = collectUserData();
    before.phoneLabels = now.phoneLabels;
    before.moduleLabels = now.moduleLabels;
    return now != before;
}

uint32_t checksumOfBackup(UserData aside) {
    aside.unseenCalls = 0;
    return checksumOf(aside);
}

UserData withCallsSince(const UserData& data) {
    const UserData since{.calls = CCallLogDataCall::Backup(), .dateFormat = setting<eDATA_NVTDFORMAT>()};
    return completedBy(data, since, KnownUser::no);
}

}  // namespace

UserBackup::UserBackup(BackupServer& server, DataOwner& owner)
    : m_server(server), m_owner(owner), m_knownFile(FOLDER + "backupKnown"), m_fileIsBehind(FOLDER + "backupAwaited") {
    setSetting<eDATA_LASTBACKUP>(NONE);
    setSetting<eDATA_LASTRETRIEVAL>(NONE);
    if (m_fileIsBehind)
        recallChangedOptions();
    m_server.retries().soon();
}

void UserBackup::hasLoggedIn(bool isAnother) {
    m_hasHisData &= !isAnother && m_owner.fileToRestore();
    m_owner.hasLoggedIn(isAnother);
    m_mustReadFile = true;
    const bool isUnknownToServer = m_knownFile == 0 && is_backup_url_http() && m_owner.fileToRestore();
    if (!isAnother && isUnknownToServer)  // as when there was no server until now
        noteFileIsBehind();
    if (!isAnother)
        return;
    clearBRFlags();
    dropRestoredLabels();
    m_server.forgetUser();
    m_laterBackup.cancel();
    m_knownFile = 0;
    m_fileIsBehind = 0;
}

void UserBackup::hasLeft() {
    const std::optional<DataOwner::Backup> last = m_owner.hasLeft();
    if (!last || !m_fileIsBehind)
        return;
    unsentBackups::keep(*last, m_knownFile);
    m_knownFile = checksumOf(last->content);  // what the server will have by his return
    m_fileIsBehind = 0;
    if (!unsentBackups::areDelivered(m_server))
        m_server.retries().soon();
}

// What the server keeps for him comes after them: as a rule his last backup, which had the same.
void UserBackup::returnDataAside() {
    const auto fileName = m_owner.fileToRestore();
    if (!fileName)
        return;
    const auto aside = dataAsideOf(currentCredentials());
    const auto unsent = unsentBackups::read(*fileName);
    const uint32_t known = aside && m_knownFile == 0 && is_backup_url_http() ? checksumOfBackup(*aside) : m_knownFile;
    const bool goesOn = unsent && (known == 0 || known == checksumOf(unsent->content));
    const auto data = aside || !goesOn ? aside : parseBackupFile(unsent->content);
    if (data && !hasTakenBack(*data))
        return;
    if (aside || !hasPhoneForAWhile(phoneUser()))
        dropDataAside();
    m_knownFile = goesOn ? unsent->known : known;
    if (!goesOn)
        return;
    noteFileIsBehind();
    unsentBackups::drop(*fileName);
}

void UserBackup::noteFileIsBehind() {
    m_fileIsBehind = 1;
    keepChangedOptions();
}

// A call that has come since his login stays. False: the flash has refused something.
bool UserBackup::hasTakenBack(const UserData& data) {
    letApplicationsCatchUp();
    CCallLogData::instance().addUnseen(data.unseenCalls);
    if (!applyRestoredData(withCallsSince(data)).isStored || !CDataMgr::getInstance()->commit())
        return false;
    tellOptions(USER_DATA_APPLIED);
    sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN);
    return true;
}

// What another phone may have written since is taken over first. Only the user himself replaces what cannot be read.
void UserBackup::backUp(Wish wish) {
    const bool isHere = m_owner.fileToRestore().has_value();
    if (wish == Wish::usersOwn) {
        if (m_hasHisData)
            hasReadServersFile();
    } else if (!is_backup_url_http() || m_owner.hasNobody()) {
        return;
    } else if (isHere && !hasReadServersFile()) {
        return endBackup(false, wish);
    }
    const std::optional<DataOwner::Backup> backup = m_owner.backup();
    if (!backup && wish != Wish::usersOwn)  // who asks for it is told that there is none
        return;
    setSetting<eDATA_LASTBKRESTOP>(BACKUP);
    setSetting<eDATA_LASTBACKUP>(IN_PROGRESS);
    if (wish == Wish::automatic || wish == Wish::usersOwn)
        showProgress(PROMPT_BACKUP_IN_PROGRESS);
    const bool isStored =
        backup && (isHere ? replaceFile(*backup) : unsentBackups::deliver(*backup, m_knownFile, m_server));
    const bool isKept = !isStored && !isHere && wish != Wish::usersOwn;  // so that who has left need not hear of it
    endBackup(isStored, isKept ? Wish::again : wish);
}

bool UserBackup::replaceFile(const DataOwner::Backup& backup) {
    if (!m_server.put({backup.fileName}, backup.content))
        return false;
    noteFile(parseBackupFile(backup.content).value_or(UserData()));
    unsentBackups::drop(backup.fileName);  // they are older
    m_mustReadFile = false;
    m_hasHisData = true;
    return true;
}

void UserBackup::noteFile(const UserData& file) {
    m_owner.noteFile(file);
    m_knownFile = checksumOf(file);
}

void UserBackup::endBackup(bool isStored, Wish wish) {
    setSetting<eDATA_LASTBACKUP>(isStored ? SUCCEEDED : FAILED);
    m_fileIsBehind = !isStored && is_backup_url_http() && !m_owner.hasNobody();
    if (isStored ? wish != Wish::silent : wish != Wish::again)
        showProgress(isStored ? PROMPT_BACKUP_SUCCESSFUL : PROMPT_BACKUP_FAILED, A_MOMENT);
    if (!m_fileIsBehind)
        return;
    keepChangedOptions();
    m_server.retries().soon();
}

bool UserBackup::tryAgain() {
    const bool areDelivered = unsentBackups::areDelivered(m_server);
    if (m_fileIsBehind) {
        backUp(Wish::again);
    } else if (lacksServersFile() && hasReadServersFile()) {
        setSetting<eDATA_LASTRETRIEVAL>(SUCCEEDED);
        showRestoreProgress(PROMPT_RETRIEVAL_SUCCESSFUL, A_MOMENT);
        sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN);
    }
    return areDelivered && !m_fileIsBehind && !lacksServersFile();
}

bool UserBackup::lacksServersFile() const {
    return m_mustReadFile && is_backup_url_http() && m_owner.fileToRestore();
}

bool UserBackup::hasReadServersFile() {
    const bool isFirst = m_mustReadFile;
    const auto fileName = m_owner.fileToRestore();
    if (!fileName || !fetchAndApply(*fileName, Occasion::beforeBackup))
        return false;
    if (isFirst) {
        finishRestore();
        tellOptions(RESTORE_IS_OVER);
    }
    return true;
}

void UserBackup::restore(Wanted wanted) {
    const auto fileName = m_owner.fileToRestore();
    if (!fileName)
        return;
    setSetting<eDATA_LASTBKRESTOP>(RESTORE);
    setSetting<eDATA_LASTRETRIEVAL>(IN_PROGRESS);
    showRestoreProgress(TEXT_RETRIEVAL_IN_PROGRESS);
    const Occasion occasion = wanted == Wanted::everything ? Occasion::usersWish
                              : m_fileIsBehind             ? Occasion::beforeBackup
                                                           : Occasion::login;
    const bool isRestored = fetchAndApply(*fileName, occasion);
    setSetting<eDATA_LASTRETRIEVAL>(isRestored ? SUCCEEDED : FAILED);
    showRestoreProgress(isRestored ? PROMPT_RETRIEVAL_SUCCESSFUL : PROMPT_RETRIEVAL_FAILED, A_WHILE);
    sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN);
    tellCallLog();
    if (!isRestored)
        return m_server.retries().soon();
    finishRestore();
    if (m_fileIsBehind)
        backUpOnceLabelsAreSaved();
}

// The calls that the call server has kept for him were waiting, for a restore may replace all. One that comes late does
// not.
void UserBackup::tellCallLog() {
    if (setting<eDATA_CALL_LOG_JOURNAL>() == 1 && m_owner.fileToRestore())
        sendToTask(TASK_CALLLOG, CALL_LOG_RESTORED);
}

void UserBackup::finishRestore() {
    m_mustReadFile = false;
    m_hasHisData = m_restoreDone = true;
    applyRingPattern();
}

bool UserBackup::fetchAndApply(const std::string& fileName, Occasion occasion) {
    letApplicationsCatchUp();
    const UserData before = collectUserData();
    const bool mayRead = unsentBackups::isDelivered(fileName, m_server);  // from his last time here
    const Fetched file = mayRead ? m_server.get({fileName}) : Fetched();
    if (file.outcome == Fetched::failed || m_owner.fileToRestore() != fileName)
        return false;
    if (file.outcome == Fetched::absent) {
        if (occasion == Occasion::login && !before.contacts.empty())  // the server is new, or has lost its files
            backUpOnceLabelsAreSaved();
        return occasion != Occasion::usersWish;  // who asks for his data has got none
    }
    if (occasion != Occasion::beforeBackup)
        showRestoreProgress(TEXT_FILE_OBTAINED_PLEASE_WAIT);
    const auto data = parseBackupFile(file.content);
    if (!data) {
        logWarning("%s is no backup file, or too large", fileName.c_str());
        return false;
    }
    if (occasion == Occasion::login && hasNewsSince(before))  // a slow server must not cost him that
        occasion = Occasion::beforeBackup;
    const bool isAsKnown = checksumOf(*data) == m_knownFile;
    const bool hasNews = occasion == Occasion::usersWish || !m_hasHisData || !isAsKnown;
    if (hasNews && !apply(*data, occasion, isAsKnown))
        return false;
    noteFile(*data);
    if (occasion == Occasion::usersWish)
        m_fileIsBehind = 0;
    if (setting<eDATA_CALL_LOG_JOURNAL>() == 1 && (m_mustReadFile || occasion == Occasion::usersWish))
        mergeSoftClientData(fileName, file.lastModified, occasion);
    return true;
}

// A file that only this phone has written brings back what the phone has lost, as by a power failure, and takes nothing
// away that no backup has had yet. False: the flash has refused something.
bool UserBackup::apply(const UserData& file, Occasion occasion, bool isAsKnown) {
    const bool replacesAll = occasion == Occasion::usersWish || (occasion == Occasion::login && !isAsKnown);
    const KnownUser isKnown = occasion == Occasion::beforeBackup && isAsKnown ? KnownUser::yes : KnownUser::no;
    const UserData data = replacesAll ? file : completedBy(file, collectUserData(), isKnown);
    const Applied applied = applyRestoredData(data);
    if (occasion == Occasion::beforeBackup)
        tellOptions(USER_DATA_APPLIED);
    if (applied.labelsCut || (occasion == Occasion::login && data.contacts.size() > file.contacts.size()))
        backUpOnceLabelsAreSaved();
    return applied.isStored;
}

// The user's program on a PC leaves a file of its own, which counts if it is the newer one. When it comes late the
// phone has calls that it does not know.
void UserBackup::mergeSoftClientData(const std::string& fileName, const std::string& lastModified, Occasion occasion) {
    const size_t prefixEnd = fileName.rfind('_');
    if (lastModified.empty() || prefixEnd == std::string::npos)
        return;
    const std::string name = fileName.substr(0, prefixEnd + 1) + "ArixCdata.txt";
    const auto data = parseBackupFile(m_server.get({.name = name, .ifModifiedSince = lastModified}).content);
    if (!data || m_owner.fileToRestore() != fileName)
        return;
    applySoftClientData(occasion == Occasion::beforeBackup ? withCallsSince(*data) : *data);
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

#include "manager/backup_restore/dataOwner.h"

#include <mutex>
#include <utility>

#include "application/calllog/callLogData.h"
#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "core/text/takeUntil.h"
#include "manager/backup_restore/dataAside.h"
#include "manager/backup_restore/merge.h"
#include "manager/backup_restore/phoneData.h"
#include "manager/backup_restore/uploadQueue.h"
#include "manager/data/backupFlags.h"
#include "manager/data/dataMgr.h"
#include "manager/data/settingTable.h"
#include "manager/graphics/display/displayState.h"
#include "manager/ras/login/storedCredentials.h"
#include "platform/files/atomicWrite.h"

namespace {

const std::string CURRENT_USER = "present", FILE_NAME = ABSENT_USERS + CURRENT_USER;

std::string defaultNameFor(const std::string& extension) {
    return extension + "_53xxdata.txt";
}

}  // namespace

DataOwner::DataOwner() {
    m_storedData = storedDataIn(readWholeFile(FILE_NAME).value_or("")).value_or(StoredData());
    recallChangedOptions(m_storedData.phoneFile.data);
}

void DataOwner::onLogin() {
    const std::lock_guard lock(m_mutex);
    m_extension = setting<eDATA_NVPHONEXT>();
    nameFile();
}

bool DataOwner::saveForReturn() {
    return setDataAside(collectAll(), IfFlashIsFull::giveUp);
}

void DataOwner::saveAndClearUser() {
    const StoredData data = collectAll();
    setDataAside(data, IfFlashIsFull::keepInMemory);
    clearDataOwner();
    const std::lock_guard lock(m_mutex);
    // Nobody has logged in since startup: the phone may have been unplugged for weeks, with a user who never logged
    // off.
    const bool isFromBeforeStart = m_extension.empty();
    if (is_backup_url_http() && isFromBeforeStart && data.commonFile.includes(*data.pendingUpload))
        uploadQueue::addUploaded(data, CURRENT_USER);
    else if (is_backup_url_http())
        uploadQueue::add(data);
    m_extension.clear();
    store({});
}

void DataOwner::SetCallServerFileName(const std::string& name) {
    constexpr size_t MAX_LENGTH = 63;
    const std::lock_guard lock(m_mutex);
    m_serverFileName = name.substr(0, MAX_LENGTH);
    m_serverFileNameUser = setting<eDATA_NVPHONEXT>();
    nameFile();
}

std::optional<std::string> DataOwner::serverFileName() const {
    const std::lock_guard lock(m_mutex);
    return isUserLoggedIn() ? std::optional(m_storedData.phoneFile.name) : std::nullopt;
}

std::optional<StoredData> DataOwner::data() const {
    StoredData data = collect();
    return serverFileName() == data.phoneFile.name ? std::optional(std::move(data)) : std::nullopt;
}

void DataOwner::save(const StoredData& data) {
    CCallLogData::instance().save();
    CDataMgr::getInstance()->commit();
    StoredData kept = data;
    kept.phoneFile.data = changedOptions();
    const std::lock_guard lock(m_mutex);
    if (isUserLoggedIn() && data.phoneFile.name == m_storedData.phoneFile.name)
        store(kept);
}

// While the next user logs in, the data still belongs to the previous user, and keeps the name of that user's file.
void DataOwner::nameFile() {
    if (!isUserLoggedIn())
        return;
    const bool isNamed = isZpxMode && !m_serverFileName.empty() && m_serverFileNameUser == m_extension;
    m_storedData.phoneFile.name = isNamed ? m_serverFileName : defaultNameFor(m_extension);
}

bool DataOwner::isUserLoggedIn() const {
    return !m_extension.empty() && m_extension == setting<eDATA_NVPHONEXT>();
}

StoredData DataOwner::collect() const {
    StoredData data = [this] {
        const std::lock_guard lock(m_mutex);
        return m_storedData;
    }();
    data.phoneFile.data = dataForFile(currentUserData(), data.commonFile.data);
    return data;
}

StoredData DataOwner::collectAll() {
    StoredData data = collect();
    data.ownerHash = dataOwnerHash();
    if (!readWholeFile(FILE_NAME))  // the phone was cleared: the user has not deleted what is missing
        data.commonFile = {};
    if (!data.pendingUpload)
        data.pendingUpload = data.commonFile;
    if (!isSame(data.phoneFile.data, data.pendingUpload->data)) {  // unchanged data keeps its version
        data.phoneFile.addVersion(nextVersion());
        data.pendingUpload = data.phoneFile;
    }
    data.pendingUpload->name = data.phoneFile.name;
    data.phoneFile.data = allUserData();
    data.phoneFile.data.unseenCalls = CCallLogData::instance().unseenCount();
    return data;
}

// Removes from the common file what the administrator's settings disable on this phone, such as contacts. Otherwise, if
// the administrator enabled them later, they would be missing in the phone's file, and would look as if the user had
// deleted them. An outdated file in the flash would have the same effect, so it is removed if it cannot be replaced.
void DataOwner::store(const StoredData& data) {
    m_storedData = data;
    StoredData lasting = data;
    lasting.commonFile.data = dataForFile(data.commonFile.data, {});
    if (lasting.pendingUpload)
        lasting.pendingUpload->data = dataForFile(lasting.pendingUpload->data, {});
    const std::string text = textOf(lasting);
    if (text == readWholeFile(FILE_NAME) || (mkdirParents(FILE_NAME) == 0 && atomicWrite(phonePath(FILE_NAME), text)))
        return;
    logWarning("Cannot write %s", FILE_NAME.c_str());
    remove_tree(FILE_NAME);
}

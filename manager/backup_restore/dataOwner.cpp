#include "manager/backup_restore/dataOwner.h"

#include <mutex>
#include <utility>

#include "application/calllog/callLogData.h"
#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "core/text/takeUntil.h"
#include "manager/backup_restore/dataAside.h"
#include "manager/backup_restore/leftData.h"
#include "manager/backup_restore/merge.h"
#include "manager/backup_restore/phoneData.h"
#include "manager/data/backupFlags.h"
#include "manager/data/dataMgr.h"
#include "manager/data/settingTable.h"
#include "manager/graphics/display/displayState.h"
#include "manager/ras/login/storedCredentials.h"
#include "platform/files/atomicWrite.h"

namespace {

const std::string FOLDER = "/VelorDir/customerdata/", FILE_NAME = std::string(ABSENT_USERS) + "present";

std::string usualNameFor(const std::string& extension) {
    return extension + "_53xxdata.txt";
}

// Former releases wrote down what a backup that had failed was to carry, but not always whose data the phone holds.
KeptData keptByFormerRelease() {
    KeptData kept;
    const Credentials last = previousCredentials();
    if (!last.extension.empty())
        noteDataOwner(last);
    if (!readWholeFile(FOLDER + "backupAwaited"))
        return kept;
    kept.own.name = usualNameFor(last.extension);
    const std::string names = readWholeFile(FOLDER + "changedOptions").value_or("");
    for (std::string_view rest = names; !rest.empty();)
        if (const DATA_TAG option = getTagByName(takeUntil(rest, '\n')); option != eDATA_NONE)
            setBRFlag(option);
    return kept;
}

}  // namespace

DataOwner::DataOwner() {
    const auto file = readWholeFile(FILE_NAME);
    m_kept = file ? keptDataIn(*file).value_or(KeptData()) : keptByFormerRelease();
    recallChangedOptions(m_kept.own.data);
}

void DataOwner::hasLoggedIn() {
    const std::lock_guard lock(m_mutex);
    m_extension = setting<eDATA_NVPHONEXT>();
    nameFile();
}

bool DataOwner::canWait() {
    return setDataAside(collectAll(), WithoutRoom::notAtAll);
}

void DataOwner::isLeaving() {
    const KeptData data = collectAll();
    setDataAside(data, WithoutRoom::inMemory);
    forgetDataOwner();
    if (is_backup_url_http())
        leftData::keep(data);
    const std::lock_guard lock(m_mutex);
    m_extension.clear();
    keep({});
}

void DataOwner::SetCallServerFileName(const std::string& name) {
    constexpr size_t LONGEST = 63;
    const std::lock_guard lock(m_mutex);
    m_serverFileName = name.substr(0, LONGEST);
    m_namedFor = setting<eDATA_NVPHONEXT>();
    nameFile();
}

std::optional<std::string> DataOwner::fileToRestore() const {
    const std::lock_guard lock(m_mutex);
    return isPresent() ? std::optional(m_kept.own.name) : std::nullopt;
}

std::optional<KeptData> DataOwner::data() const {
    KeptData data = collect();
    return fileToRestore() == data.own.name ? std::optional(std::move(data)) : std::nullopt;
}

void DataOwner::note(const KeptData& data) {
    CCallLogData::instance().save();
    CDataMgr::getInstance()->commit();
    KeptData kept = data;
    kept.own.data = changedOptions();
    const std::lock_guard lock(m_mutex);
    if (isPresent() && data.own.name == m_kept.own.name)
        keep(kept);
}

// The last user's data keep their name while the next one logs in.
void DataOwner::nameFile() {
    if (!isPresent())
        return;
    const bool isNamed = isZpxMode && !m_serverFileName.empty() && m_namedFor == m_extension;
    m_kept.own.name = isNamed ? m_serverFileName : usualNameFor(m_extension);
}

bool DataOwner::isPresent() const {
    return !m_extension.empty() && m_extension == setting<eDATA_NVPHONEXT>();
}

KeptData DataOwner::collect() const {
    KeptData data = [this] {
        const std::lock_guard lock(m_mutex);
        return m_kept;
    }();
    data.own.data = dataForFile(presentUserData(), data.common.data);
    return data;
}

KeptData DataOwner::collectAll() {
    KeptData data = collect();
    data.owner = markOfDataOwner();
    if (!readWholeFile(FILE_NAME))  // the phone has been cleared: that he has nothing here is not his wish
        data.common = {};
    if (!data.written)
        data.written = data.common;
    if (!isSame(data.own.data, data.written->data)) {  // else its number stays: another phone may go on from there
        data.own.isWritten(nextWriting());
        data.written = data.own;
    }
    data.written->name = data.own.name;
    data.own.data = allUserData();
    data.own.data.unseenCalls = CCallLogData::instance().unseenCount();
    return data;
}

// What the site keeps from the phone may be open to it after the next start, and would look deleted there. Rather no
// file than a former one, for the same reason.
void DataOwner::keep(const KeptData& data) {
    m_kept = data;
    KeptData lasting = data;
    lasting.common.data = dataForFile(data.common.data, {});
    if (lasting.written)
        lasting.written->data = dataForFile(lasting.written->data, {});
    const std::string text = textOf(lasting);
    if (text == readWholeFile(FILE_NAME) || (mkdirParents(FILE_NAME) == 0 && atomicWrite(phonePath(FILE_NAME), text)))
        return;
    logWarning("Cannot write %s", FILE_NAME.c_str());
    remove_tree(FILE_NAME);
}

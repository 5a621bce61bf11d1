#include "manager/backup_restore/dataOwner.h"

#include <mutex>
#include <utility>

#include "application/calllog/callLogData.h"
#include "manager/backup_restore/dataAside.h"
#include "manager/backup_restore/phoneData.h"
#include "manager/graphics/display/displayState.h"
#include "manager/ras/login/storedCredentials.h"

void DataOwner::hasLoggedIn(bool isAnother) {
    const std::lock_guard lock(m_mutex);
    m_extension = setting<eDATA_NVPHONEXT>();
    m_farewell.reset();
    if (isAnother)
        m_file = {};
}

bool DataOwner::canWait() const {
    return setDataAside(previousCredentials(), allData(), WithoutRoom::notAtAll);
}

void DataOwner::isLeaving() {
    const Credentials last = previousCredentials();
    const std::string content = buildFiletoStore(collect()), all = allData();
    const auto user = [&] {  // since the phone was started, nobody may have logged in
        const std::lock_guard lock(m_mutex);
        return m_extension.empty() ? last.extension : m_extension;
    }();
    if (last.extension.empty() || user == last.extension)
        setDataAside(last, all, WithoutRoom::inMemory);
    if (user.empty())
        return;
    const std::lock_guard lock(m_mutex);
    if (!m_farewell)
        m_farewell = {fileNameOf(user), content};
}

std::optional<DataOwner::Backup> DataOwner::hasLeft() {
    const std::lock_guard lock(m_mutex);
    if (m_farewell)
        m_extension.clear();
    return std::exchange(m_farewell, std::nullopt);
}

bool DataOwner::hasNobody() const {
    const std::lock_guard lock(m_mutex);
    return m_extension.empty();
}

void DataOwner::SetCallServerFileName(const std::string& name) {
    constexpr size_t LONGEST = 63;
    const std::lock_guard lock(m_mutex);
    m_serverFileName = name.substr(0, LONGEST);
}

std::optional<std::string> DataOwner::fileToRestore() const {
    const std::lock_guard lock(m_mutex);
    return isPresent() ? std::optional(fileNameOf(m_extension)) : std::nullopt;
}

void DataOwner::noteFile(const UserData& file) {
    const std::lock_guard lock(m_mutex);
    m_file = file;
}

std::optional<DataOwner::Backup> DataOwner::backup() const {
    std::string content = buildFiletoStore(collect());
    const std::lock_guard lock(m_mutex);
    return isPresent() ? Backup{fileNameOf(m_extension), std::move(content)} : m_farewell;
}

std::string DataOwner::fileNameOf(const std::string& extension) const {
    const bool isNamed = isZpxMode && !m_serverFileName.empty() && extension == m_extension;
    return isNamed ? m_serverFileName : extension + "_53xxdata.txt";
}

bool DataOwner::isPresent() const {
    return !m_farewell && !m_extension.empty() && m_extension == setting<eDATA_NVPHONEXT>();
}

std::string DataOwner::allData() const {
    UserData data = collect();
    data.unseenCalls = CCallLogData::instance().unseenCount();
    return buildFiletoStore(data);
}

UserData DataOwner::collect() const {
    const auto file = [this] {
        const std::lock_guard lock(m_mutex);
        return m_file;
    };
    return collectUserData(file());
}

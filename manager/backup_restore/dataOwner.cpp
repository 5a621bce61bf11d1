#include "manager/backup_restore/dataOwner.h"

#include <mutex>
#include <utility>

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

void DataOwner::setAside() const {
    const Credentials last = previousCredentials();
    const auto areHis = [&] {
        const std::lock_guard lock(m_mutex);
        return m_extension.empty() || m_extension == last.extension;
    };
    if (areHis())
        setDataAside(last, collect());
}

void DataOwner::isLeaving() {
    if (hasNobody())
        return;
    setAside();
    std::string content = buildFiletoStore(collect());
    const std::lock_guard lock(m_mutex);
    if (!m_farewell)
        m_farewell = {fileName(), std::move(content)};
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
    return isPresent() ? std::optional(fileName()) : std::nullopt;
}

void DataOwner::noteFile(const UserData& file) {
    const std::lock_guard lock(m_mutex);
    m_file = file;
}

bool DataOwner::knowsFile(const UserData& file) const {
    const std::lock_guard lock(m_mutex);
    return m_file == file;
}

std::optional<DataOwner::Backup> DataOwner::backup() const {
    std::string content = buildFiletoStore(collect());
    const std::lock_guard lock(m_mutex);
    return isPresent() ? Backup{fileName(), std::move(content)} : m_farewell;
}

std::string DataOwner::fileName() const {
    return isZpxMode && !m_serverFileName.empty() ? m_serverFileName : fileOf(m_extension);
}

bool DataOwner::isPresent() const {
    return !m_farewell && !m_extension.empty() && m_extension == setting<eDATA_NVPHONEXT>();
}

UserData DataOwner::collect() const {
    const auto file = [this] {
        const std::lock_guard lock(m_mutex);
        return m_file;
    };
    return collectUserData(file());
}

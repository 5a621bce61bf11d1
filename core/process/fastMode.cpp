#include "core/process/fastMode.h"

#include <fcntl.h>
#include <unistd.h>

#include <fstream>
#include <mutex>

#include "platform/files/phonePath.h"

static MachinePath backupPath() {
    return phonePath("/tmp/settings_backup.txt");
}

FastMode& FastMode::getInstance() {
    static FastMode instance;
    return instance;
}

void FastMode::parseArgs(int count, const char* const* values) {
    for (int i = 1; i < count; i++)
        m_fast = m_fast || std::string_view(values[i]).starts_with("-fast");
}

bool FastMode::OpenSettingsBackupFile(bool truncate) {
    constexpr int OWNER_ONLY = 0600;  // the settings may include passwords
    std::lock_guard lock(m_mutex);
    if (!m_file)
        m_file = Descriptor(::open(backupPath().c_str(),
                                   O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC | (truncate ? O_TRUNC : 0), OWNER_ONLY));
    return bool{m_file};
}

bool FastMode::ProcSET2Backup(std::string_view name, std::string_view value) {
    std::lock_guard lock(m_mutex);
    const std::string line = std::string(name) + " " + std::string(value) + "\n";
    return m_file && ::write(m_file.get(), line.data(), line.size()) == static_cast<ssize_t>(line.size());
}

void FastMode::CloseSettingsBackupFile() {
    std::lock_guard lock(m_mutex);
    m_file = {};
}

std::vector<FastMode::SettingLine> FastMode::savedSettings() {
    return settingLinesIn(backupPath());
}

void FastMode::deleteSavedSettings() {
    ::unlink(backupPath().c_str());
}

std::vector<FastMode::SettingLine> settingLinesIn(const MachinePath& path) {
    std::vector<FastMode::SettingLine> settings;
    std::ifstream file(path);
    std::string line;
    while (std::getline(file, line))
        if (const size_t end = line.find(' '); end != std::string::npos)
            settings.emplace_back(line.substr(0, end), line.substr(end + 1));
    return settings;
}

#include "manager/data/store/guardedFile.h"

#include <fcntl.h>

#include <cerrno>
#include <cstring>

#include "core/process/readToEnd.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/descriptor.h"
#include "platform/tasks/taskLib.h"

namespace {

namespace fs = std::filesystem;

constexpr int ATTEMPTS = 3;
constexpr auto BETWEEN_ATTEMPTS = 100ms;
constexpr char ASIDE[] = ".unread";

bool isThere(const MachinePath& path) {
    std::error_code ignored;
    return fs::symlink_status(path, ignored).type() != fs::file_type::not_found;
}

std::string whyUnusable(const MachinePath& path) {
    const Descriptor file(::open(path.c_str(), O_RDONLY | O_CLOEXEC));
    if (file && readToEnd(file.get()))
        return " is damaged";
    return std::string(" cannot be read: ") + std::strerror(errno);
}

}  // namespace

std::unique_ptr<CTlvBuf> GuardedFile::read() {
    if (auto contents = readOrMoveAside(m_path))
        return contents;
    auto backup = readOrMoveAside(m_backupPath);
    if (!backup)
        return nullptr;
    m_troubles.push_back("Reading from backup ini");
    if (m_stuck.empty())
        backup->fileWrite(phonePath(m_path));
    return backup;
}

std::unique_ptr<CTlvBuf> GuardedFile::readOrMoveAside(const std::string& path) {
    const MachinePath place = phonePath(path);
    if (!isThere(place))
        return nullptr;
    std::error_code ignored;
    fs::permissions(place, OWNER_ONLY, ignored);  // older software left the passwords open to everyone
    for (int attempt = 1; attempt <= ATTEMPTS; ++attempt) {
        if (auto contents = fileRead(place); contents && findTLV(contents->root(), m_container))
            return contents;
        taskDelay(BETWEEN_ATTEMPTS);
    }
    const std::string trouble = path + whyUnusable(place);
    const bool moved = moveAside(path);
    m_troubles.push_back(trouble + (moved ? "; it is moved aside" : "; nothing is saved until it can be moved aside"));
    if (!moved)
        m_stuck.push_back(path);
    return nullptr;
}

bool GuardedFile::moveAside(const std::string& path) {
    const auto aside = [&](int number) { return phonePath(path + ASIDE + std::to_string(number)); };
    int number = 1;
    for (std::error_code error; fs::exists(fs::symlink_status(aside(number), error));)
        ++number;
    return std::rename(phonePath(path).c_str(), aside(number).c_str()) == 0 || errno == ENOENT;
}

void GuardedFile::eraseThoseAside(const std::string& path) {
    const fs::path start = phonePath(path + ASIDE);
    std::error_code error;
    for (fs::directory_iterator entry(start.parent_path(), error), end; entry != end; entry.increment(error))
        if (entry->path().filename().string().starts_with(start.filename().string()))
            fs::remove(entry->path(), error);
}

bool GuardedFile::write(CTlvBuf& contents, Past past) {
    std::erase_if(m_stuck, [this](const std::string& path) { return moveAside(path); });
    if (!m_stuck.empty())
        return false;
    const MachinePath place = phonePath(m_path), backup = phonePath(m_backupPath);
    if (past == Past::erased) {
        eraseThoseAside(m_path);
        eraseThoseAside(m_backupPath);
    }
    // Only a good file may take the place of the backup, which thereby makes room on a full flash.
    const bool isGood = fileRead(place) != nullptr;
    const bool becomesBackup = isGood && past == Past::kept;
    if (becomesBackup)
        std::rename(place.c_str(), backup.c_str());
    else if (isGood)
        std::remove(backup.c_str());
    const bool written = contents.fileWrite(place);
    if (becomesBackup && !written)
        std::rename(backup.c_str(), place.c_str());
    if (!becomesBackup && written && !contents.fileWrite(backup))
        std::remove(backup.c_str());
    return written;
}

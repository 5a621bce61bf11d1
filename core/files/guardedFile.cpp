#include "core/files/guardedFile.h"

#include <fcntl.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <span>

#include "core/process/readToEnd.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/descriptor.h"
#include "platform/tasks/taskLib.h"

namespace {

namespace fs = std::filesystem;

constexpr int ATTEMPTS = 3;
constexpr auto RETRY_INTERVAL = 100ms;
constexpr char ASIDE[] = ".unread";

bool exists(const MachinePath& path) {
    std::error_code ignored;
    return fs::symlink_status(path, ignored).type() != fs::file_type::not_found;
}

std::string whyUnusable(const MachinePath& path) {
    const Descriptor file(::open(path.c_str(), O_RDONLY | O_CLOEXEC));
    if (file && readToEnd(file.get()))
        return " is damaged";
    return std::string(" cannot be read: ") + std::strerror(errno);
}

// Writes the backup without fsync(): the file itself is already safe, and the checksum reveals an incomplete backup.
void writeCopy(const MachinePath& path, std::span<const uint8_t> bytes) {
    std::remove(path.c_str());
    const Descriptor file(::open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, S_IRUSR | S_IWUSR));
    if (::write(file.get(), bytes.data(), bytes.size()) != std::ssize(bytes))
        std::remove(path.c_str());
}

}  // namespace

std::unique_ptr<CTlvBuf> GuardedFile::read() {
    if (auto contents = readOrMoveAside(m_path)) {
        const auto copy = fileReadNS(phonePath(m_backupPath));
        if (!copy || !std::ranges::equal(copy->bytes(), contents->bytes()))
            writeCopy(phonePath(m_backupPath), contents->bytes());
        return contents;
    }
    auto backup = readOrMoveAside(m_backupPath);
    if (!backup)
        return nullptr;
    m_errors.push_back("Reading from backup " + m_backupPath.substr(m_backupPath.rfind('.') + 1));
    if (m_stuck.empty())
        backup->fileWrite(phonePath(m_path));
    return backup;
}

std::unique_ptr<CTlvBuf> GuardedFile::readOrMoveAside(const std::string& path) {
    const MachinePath file = phonePath(path);
    if (!exists(file))
        return nullptr;
    std::error_code ignored;
    fs::permissions(file, OWNER_ONLY, ignored);  // older software let everyone read the passwords
    for (int attempt = 1; attempt <= ATTEMPTS; ++attempt) {
        if (auto contents = fileRead(file); contents && findTLV(contents->root(), m_container))
            return contents;
        taskDelay(RETRY_INTERVAL);
    }
    const std::string error = path + whyUnusable(file);
    const bool moved = moveAside(path);
    m_errors.push_back(error + (moved ? "; it is moved aside" : "; nothing is saved until it can be moved aside"));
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

void GuardedFile::eraseMovedAside(const std::string& path) {
    const fs::path start = phonePath(path + ASIDE);
    std::error_code error;
    for (fs::directory_iterator entry(start.parent_path(), error), end; entry != end; entry.increment(error))
        if (entry->path().filename().string().starts_with(start.filename().string()))
            fs::remove(entry->path(), error);
}

bool GuardedFile::write(CTlvBuf& contents, bool deleteCorruptCopies) {
    std::erase_if(m_stuck, [this](const std::string& path) { return moveAside(path); });
    if (!m_stuck.empty())
        return false;
    const MachinePath file = phonePath(m_path), backup = phonePath(m_backupPath);
    if (deleteCorruptCopies) {
        eraseMovedAside(m_path);
        eraseMovedAside(m_backupPath);
    }
    // If the old file is valid, its backup is not needed. Deleting it first makes room for the new file, and ensures
    // that a power failure cannot leave a backup that is older than the file.
    if (fileRead(file))
        std::remove(backup.c_str());
    if (!contents.fileWrite(file))
        return false;
    writeCopy(backup, contents.bytes());
    return true;
}

bool GuardedFile::erase() {
    m_stuck.clear();
    for (const std::string& path : {m_backupPath, m_path}) {
        eraseMovedAside(path);
        std::remove(phonePath(path).c_str());
    }
    return !exists(phonePath(m_path)) && !exists(phonePath(m_backupPath));
}

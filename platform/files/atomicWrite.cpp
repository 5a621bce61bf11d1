#include "platform/files/atomicWrite.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <map>
#include <memory>
#include <mutex>

#include "platform/console/console.h"
#include "platform/files/descriptor.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

bool writeAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t written = ::write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR)
            continue;
        if (written <= 0)
            return false;
        bytes.remove_prefix(written);
    }
    return true;
}

bool writeNewFile(const std::string& path, std::string_view bytes, std::filesystem::perms permissions) {
    ::unlink(path.c_str());  // it may be left over from a power failure
    const int file = ::open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (file < 0)
        return false;
    // Fails on a USB drive whose file system has no permissions, which does not matter.
    ::fchmod(file, static_cast<mode_t>(permissions));
    const bool written = writeAll(file, bytes) && ::fsync(file) == 0;
    return ::close(file) == 0 && written;
}

bool sync(const char* path, int flags) {
    const Descriptor file(::open(path, O_RDONLY | O_CLOEXEC | flags));
    return file && (::fsync(file.get()) == 0 || errno == EINVAL);  // EINVAL: the file system does not support fsync()
}

// Makes the new name survive a power failure.
bool syncDirectoryOf(const MachinePath& path) {
    return sync(std::filesystem::path(path.c_str()).parent_path().c_str(), O_DIRECTORY);
}

// Returns the lock for one target. Each target has a single temporary name, so that power failures do not leave more
// and more files; therefore only one task at a time may write it. Writes to other files are not blocked, even if this
// medium is slow.
std::shared_ptr<Mutex> lockOf(const MachinePath& path) {
    static NeverDestroyed<Mutex> mutex;
    static NeverDestroyed<std::map<std::string, std::weak_ptr<Mutex>>> locks;
    std::lock_guard guard(*mutex);
    std::erase_if(*locks, [](const auto& entry) { return entry.second.expired(); });
    std::shared_ptr<Mutex> lock = (*locks)[path].lock();
    if (!lock)
        (*locks)[path] = lock = std::make_shared<Mutex>();
    return lock;
}

bool moveIntoPlace(const MachinePath& temporary, const MachinePath& path) {
    return std::rename(temporary.c_str(), path.c_str()) == 0 && syncDirectoryOf(path);
}

}  // namespace

bool atomicWrite(const MachinePath& path, std::string_view bytes, std::filesystem::perms permissions) {
    const std::shared_ptr<Mutex> writing = lockOf(path);
    std::lock_guard lock(*writing);
    const MachinePath temporary = path + ".new";
    if (writeNewFile(temporary, bytes, permissions) && moveIntoPlace(temporary, path))
        return true;
    printLine("%s cannot be written: %s", path.c_str(), std::strerror(errno));
    ::unlink(temporary.c_str());
    return false;
}

bool atomicRename(const MachinePath& written, const MachinePath& path) {
    return sync(written.c_str(), 0) && moveIntoPlace(written, path);
}

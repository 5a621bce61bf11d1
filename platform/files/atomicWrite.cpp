#include "platform/files/atomicWrite.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <mutex>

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
    ::unlink(path.c_str());  // left behind by a power failure
    const int file = ::open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (file < 0)
        return false;
    ::fchmod(file, static_cast<mode_t>(permissions));  // a USB stick knows none, and takes the file all the same
    const bool written = writeAll(file, bytes) && ::fsync(file) == 0;
    return ::close(file) == 0 && written;
}

// Makes the new name last through a power failure. The file is whole with or without it.
void syncDirectoryOf(const std::string& path) {
    std::filesystem::path directory = std::filesystem::path(path).parent_path();
    const int handle = ::open(directory.empty() ? "." : directory.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (handle < 0)
        return;
    ::fsync(handle);
    ::close(handle);
}

}  // namespace

bool atomicWrite(const MachinePath& path, std::string_view bytes, std::filesystem::perms permissions) {
    // One temporary name for each target, so that power failures leave no heap of them; hence one writer at a time.
    static std::mutex writing;
    std::lock_guard lock(writing);
    const std::string temporary = path + ".new";
    if (!writeNewFile(temporary, bytes, permissions) || std::rename(temporary.c_str(), path.c_str()) != 0) {
        std::printf("%s cannot be written: %s\n", path.c_str(), std::strerror(errno));
        ::unlink(temporary.c_str());
        return false;
    }
    syncDirectoryOf(path);
    return true;
}

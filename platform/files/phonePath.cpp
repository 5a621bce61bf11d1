/*
 * Joins a root folder and a normalised path of the phone. The root is settled at the first use,
 * from the environment or a default, and can be replaced later; one mutex guards it. It is kept
 * without trailing slashes, so that "/" becomes an empty string and the joined path has a single
 * slash in between.
 */
#include "platform/files/phonePath.h"

#include <fcntl.h>
#include <sys/file.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <mutex>

#include "platform/host/host.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

std::mutex rootMutex;

std::string withoutTrailingSlashes(std::string root) {
    while (root.ends_with('/'))
        root.pop_back();
    return root;
}

std::string initialRoot() {
    const char* given = std::getenv("PHONE_ROOT");
    if (given && *given)
        return withoutTrailingSlashes(given);
    return hostIsBoard() ? "" : std::filesystem::current_path() / "phone";
}

// The caller must hold rootMutex for as long as it uses the reference.
std::string& root() {
    static NeverDestroyed<std::string> value(initialRoot());
    return *value;
}

}  // namespace

MachinePath phonePath(std::string_view path) {
    path.remove_prefix(std::min(path.find_first_not_of('/'), path.size()));
    // The leading slash makes the normalisation drop any ".." at the top: "../../etc" becomes
    // "/etc".
    const std::string below = std::filesystem::path("/" + std::string(path)).lexically_normal();
    std::lock_guard lock(rootMutex);
    return MachinePath(root() + below);
}

bool phoneHasOwnRoot() {
    return phonePath("/") != "/";
}

bool claimPhoneRoot() {
    const std::string directory = phonePath("/");
    std::error_code error;  // ignored, since writing files there will fail and be reported
    std::filesystem::create_directories(directory, error);
    const int claim = ::open(directory.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);  // never closed, to keep the lock
    return ::flock(claim, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

void setPhoneRoot(std::string value) {
    std::lock_guard lock(rootMutex);
    root() = withoutTrailingSlashes(std::move(value));
}

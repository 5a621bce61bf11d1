#include "platform/phonePath.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <mutex>

#include "platform/host.h"

namespace {

std::mutex rootMutex;

std::string withoutLastSlash(std::string root) {
    while (root.ends_with('/'))
        root.pop_back();
    return root;
}

std::string firstRoot() {
    const char* given = std::getenv("PHONE_ROOT");
    if (given && *given)
        return withoutLastSlash(given);
    return hostIsBoard() ? "" : std::filesystem::current_path() / "phone";
}

std::string& root() {
    static std::string& value = *new std::string(firstRoot());  // tasks still log while the process ends
    return value;
}

}  // namespace

std::string phonePath(std::string_view path) {
    path.remove_prefix(std::min(path.find_first_not_of('/'), path.size()));
    const std::string below = std::filesystem::path("/" + std::string(path)).lexically_normal();
    std::lock_guard lock(rootMutex);
    return root() + below;
}

void setPhoneRoot(std::string value) {
    std::lock_guard lock(rootMutex);
    root() = withoutLastSlash(std::move(value));
}

#include "platform/phonePath.h"

#include <cstdlib>
#include <filesystem>
#include <mutex>

#include "platform/host.h"

namespace {

std::mutex rootMutex;

std::string firstRoot() {
    const char* given = std::getenv("PHONE_ROOT");
    if (given && *given)
        return given;
    return hostIsBoard() ? "" : std::filesystem::current_path() / "phone";
}

std::string& root() {
    static std::string value = firstRoot();
    return value;
}

}  // namespace

std::string phonePath(std::string_view path) {
    std::lock_guard lock(rootMutex);
    return root() + (path.starts_with('/') ? "" : "/") + std::string(path);
}

void setPhoneRoot(std::string value) {
    std::lock_guard lock(rootMutex);
    while (value.size() > 1 && value.back() == '/')
        value.pop_back();
    root() = std::move(value);
}

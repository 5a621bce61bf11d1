#include "core/debug/dumper.h"

#include <cerrno>
#include <cstring>
#include <ctime>
#include <filesystem>
#include <mutex>
#include <string>
#include <vector>

#include "platform/console/console.h"
#include "platform/files/phonePath.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr size_t CAPACITY = 20;

struct Application {
    std::string name;
    CDumper::Routine routine;
};

struct Registry {
    Mutex mutex;
    std::vector<Application> applications;
};

Registry& registry() {
    static NeverDestroyed<Registry> instance;
    return *instance;
}

std::string localTime() {
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    char text[26];
    return asctime_r(localtime_r(&now, &local), text);
}

int printFailure(const std::filesystem::path& path) {
    printLine("CDumper: %s cannot be written: %s", path.c_str(), std::strerror(errno));
    return -1;
}

}  // namespace

CDumper& CDumper::instance() {
    static CDumper dumper;
    return dumper;
}

int CDumper::registerApp(const char* name, Routine routine) {
    std::lock_guard lock(registry().mutex);
    if (!name || registry().applications.size() == CAPACITY)
        return -1;
    registry().applications.push_back({name, routine});
    return 0;
}

int CDumper::dumpAll() {
    const std::filesystem::path path = phonePath("/tmp/logs/53x1_dump");
    std::error_code ignored;
    std::filesystem::create_directories(path.parent_path(), ignored);
    FILE* file = std::fopen(path.c_str(), "ae");
    if (!file)
        return printFailure(path);
    std::fprintf(file, "Dump of 53x1 phone time is %s\n", localTime().c_str());

    std::unique_lock lock(registry().mutex);
    const std::vector<Application> applications = registry().applications;
    lock.unlock();  // the routines lock the mutexes of their modules
    for (size_t i = 0; i < applications.size(); i++) {
        std::fprintf(file, "\nAPPLICATION %zu %s\n-----------------------------\n", i, applications[i].name.c_str());
        applications[i].routine(file);
    }
    const bool complete = !std::ferror(file);
    return std::fclose(file) == 0 && complete ? 0 : printFailure(path);
}

#include "manager/backup_restore/absentUsers.h"

#include <filesystem>
#include <map>
#include <mutex>

#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "manager/data/backupFlags.h"
#include "platform/files/atomicWrite.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

const std::string FOLDER = ABSENT_USERS;

Mutex& filesMutex() {
    static NeverDestroyed<Mutex> mutex;
    return *mutex;
}

std::map<std::string, std::string> inMemory;

}  // namespace

bool storeForAbsentUser(const std::string& name, const std::string& content, IfFlashIsFull ifFull) {
    const std::lock_guard lock(filesMutex());
    const std::string path = FOLDER + name;
    const bool isOnFlash =
        readWholeFile(path) == content || (mkdirParents(path) == 0 && atomicWrite(phonePath(path), content));
    if (!isOnFlash)
        logFailure("There is no room to keep what a user has left: %s", name.c_str());
    if (isOnFlash)
        inMemory.erase(name);
    else if (ifFull == IfFlashIsFull::keepInMemory)
        inMemory[name] = content;
    return isOnFlash;
}

std::optional<std::string> readForAbsentUser(const std::string& name) {
    const std::lock_guard lock(filesMutex());
    const auto file = inMemory.find(name);
    return file != inMemory.end() ? file->second : readWholeFile(FOLDER + name);
}

bool isOlderThanADay(const std::string& name) {
    std::error_code error;
    const auto written = std::filesystem::last_write_time(phonePath(FOLDER + name).c_str(), error);
    return error || std::filesystem::file_time_type::clock::now() - written > 24h;
}

void copyAge(const std::string& from, const std::string& to) {
    std::error_code error;
    const auto written = std::filesystem::last_write_time(phonePath(FOLDER + from).c_str(), error);
    if (!error)
        std::filesystem::last_write_time(phonePath(FOLDER + to).c_str(), written, error);
}

void deleteForAbsentUser(const std::string& name) {
    const std::lock_guard lock(filesMutex());
    remove_tree(FOLDER + name);
    inMemory.erase(name);
}

std::set<std::string> filesOfAbsentUsers(const std::string& folder) {
    const std::lock_guard lock(filesMutex());
    std::set<std::string> names;
    std::error_code ignored;
    for (const auto& file : std::filesystem::directory_iterator(phonePath(FOLDER + folder).c_str(), ignored))
        if (file.path().extension() != ".new")  // left by a power failure during atomicWrite
            names.insert(file.path().filename().string());
    for (const auto& [name, file] : inMemory)
        if (name.starts_with(folder))
            names.insert(name.substr(folder.size()));
    return names;
}

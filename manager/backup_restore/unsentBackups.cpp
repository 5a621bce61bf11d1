#include "manager/backup_restore/unsentBackups.h"

#include <filesystem>
#include <mutex>
#include <set>

#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "manager/backup_restore/merge.h"
#include "manager/data/backupFlags.h"
#include "platform/files/atomicWrite.h"
#include "platform/tasks/mutex.h"

namespace {

const std::string FOLDER = std::string(ABSENT_USERS) + "unsent/";

struct InMemory {  // what the flash cannot take
    Mutex mutex;
    std::map<std::string, std::string> files;
};

InMemory& inMemory() {
    static auto& all = *new InMemory;
    return all;
}

std::set<std::string> fileNames() {
    std::set<std::string> names;
    std::error_code ignored;
    for (const auto& file : std::filesystem::directory_iterator(phonePath(FOLDER).c_str(), ignored))
        if (file.path().extension() != ".new")  // which a power failure has cut short
            names.insert(file.path().filename().string());
    const std::lock_guard lock(inMemory().mutex);
    for (const auto& [name, file] : inMemory().files)
        names.insert(name);
    return names;
}

// True if the server had it all before.
bool isDelivered(KeptData data, BackupServer& server) {
    const ServerFile file{.name = data.own.name, .isOfAbsentUser = true};
    const FetchedUserFile servers = server.getUserFile(file);
    if (servers.outcome != FetchedUserFile::whole && servers.outcome != FetchedUserFile::absent)
        return false;
    data.own.data = data.joinedWith(servers.file);
    if (isSame(data.own.data, servers.file.data))
        return true;
    data.noteRead(servers.file);
    data.own.isWritten();
    unsentBackups::keep(data);  // the answer may be lost
    if (server.put(file, contentOf(data.own))) {
        data.common = data.own;
        unsentBackups::keep(data);
    }
    return false;
}

}  // namespace

void unsentBackups::keep(const KeptData& data) {
    const std::string& name = data.own.name;
    if (!isPlainFileName(name))
        return;
    const std::string path = FOLDER + name, file = textOf(data);
    const bool isWritten = mkdirParents(path) == 0 && atomicWrite(phonePath(path), file);
    if (!isWritten)
        logFailure("There is no room to keep the last backup %s", name.c_str());
    const std::lock_guard lock(inMemory().mutex);
    inMemory().files.erase(name);
    if (!isWritten)
        inMemory().files[name] = file;
}

std::optional<KeptData> unsentBackups::read(const std::string& fileName) {
    if (!isPlainFileName(fileName))
        return std::nullopt;
    {
        const std::lock_guard lock(inMemory().mutex);
        if (const auto file = inMemory().files.find(fileName); file != inMemory().files.end())
            return keptDataIn(file->second);
    }
    auto data = keptDataIn(readWholeFile(FOLDER + fileName).value_or(""));
    if (data)
        data->own.name = fileName;  // former releases did not write it into the file
    return data;
}

void unsentBackups::drop(const std::string& fileName) {
    if (isPlainFileName(fileName))
        remove_tree(FOLDER + fileName);
    const std::lock_guard lock(inMemory().mutex);
    inMemory().files.erase(fileName);
}

bool unsentBackups::areDelivered(BackupServer& server, Look look) {
    bool all = true;
    for (const std::string& name : fileNames()) {
        const auto data = read(name);
        if (data && !isDelivered(*data, server))
            all = false;
        else if (look == Look::later)
            drop(name);
    }
    return all;
}

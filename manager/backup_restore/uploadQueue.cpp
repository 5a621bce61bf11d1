#include "manager/backup_restore/uploadQueue.h"

#include <random>

#include "core/process/fileStore.h"
#include "manager/backup_restore/absentUsers.h"

namespace {

const std::string FOLDER = "unsent/", RECEIVED = "taken/";

// Returns a version with a random writerId, not this phone's. If the user logs in here again, their next file lacks
// what was merged here, but with the next number of the same writerId it would seem to include that.
FileVersion newRandomVersion() {
    return {std::random_device()(), 1};
}

UserFile fileToUpload(const UserFile& serverFile, const StoredData& data) {
    if (data.pendingUpload->includes(serverFile))
        return *data.pendingUpload;
    UserFile merged = data.mergedForAbsentUser(serverFile);
    merged.addVersion(newRandomVersion());
    return merged;
}

// Uploads the data unless the server already has it. Returns true if the entry can be removed from the queue: it is a
// day old, and the server still has the data. If the server requires the user's password to return the data, and the
// phone no longer knows it after the next login, it is enough that the server has received the data.
bool uploadEntry(const StoredData& data, BackupServer& server) {
    const FileRequest request{.name = data.phoneFile.name, .isOfAbsentUser = true};
    const FetchedUserFile fetched = server.getUserFile(request, data.commonFile);
    const bool isOldEnough = isOlderThanADay(FOLDER + request.name);
    if (fetched.outcome == FetchedUserFile::unreadable)
        return isOldEnough && readForAbsentUser(RECEIVED + request.name);
    if (fetched.outcome != FetchedUserFile::found && fetched.outcome != FetchedUserFile::missing)
        return false;
    const bool isOnServer = fetched.file.includes(*data.pendingUpload);
    if (isOnServer || server.put(request, contentOf(fileToUpload(fetched.file, data))))
        storeForAbsentUser(RECEIVED + request.name, request.name);
    return isOnServer && isOldEnough;
}

}  // namespace

void uploadQueue::add(const StoredData& data) {
    if (!isPlainFileName(data.phoneFile.name))
        return;
    deleteForAbsentUser(RECEIVED + data.phoneFile.name);
    storeForAbsentUser(FOLDER + data.phoneFile.name, textOf(data));
}

void uploadQueue::addUploaded(const StoredData& data, const std::string& fileOfSameAge) {
    const std::string& name = data.phoneFile.name;
    add(data);
    if (!isPlainFileName(name))
        return;
    copyAge(fileOfSameAge, FOLDER + name);
    storeForAbsentUser(RECEIVED + name, name);
}

std::optional<StoredData> uploadQueue::find(const std::string& fileName) {
    return isPlainFileName(fileName) ? storedDataIn(readForAbsentUser(FOLDER + fileName).value_or("")) : std::nullopt;
}

void uploadQueue::remove(const std::string& fileName) {
    if (!isPlainFileName(fileName))
        return;
    deleteForAbsentUser(FOLDER + fileName);
    deleteForAbsentUser(RECEIVED + fileName);
}

void uploadQueue::removeOutdated() {
    for (const std::string& name : filesOfAbsentUsers(FOLDER))
        if (isOlderThanADay(FOLDER + name) && readForAbsentUser(RECEIVED + name))
            remove(name);
}

bool uploadQueue::uploadAll(BackupServer& server, Entries which) {
    bool isEmpty = true;
    for (const std::string& name : filesOfAbsentUsers(FOLDER)) {
        if (which == Entries::neverOnServer && readForAbsentUser(RECEIVED + name)) {
            isEmpty = false;
            continue;
        }
        const auto data = find(name);
        if (!data || !data->pendingUpload || uploadEntry(*data, server)) {
            remove(name);
            continue;
        }
        isEmpty = false;
        if (!server.retries().allServersAvailable())  // the next user is waiting for their data
            break;
    }
    return isEmpty;
}

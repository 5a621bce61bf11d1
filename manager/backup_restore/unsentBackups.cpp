#include "manager/backup_restore/unsentBackups.h"

#include "core/process/fileStore.h"
#include "manager/backup_restore/dataAside.h"
#include "manager/backup_restore/merge.h"

namespace {

const std::string FOLDER = "unsent/";

// True if the server had it all before.
bool isDelivered(KeptData data, BackupServer& server) {
    const ServerFile file{.name = data.own.name, .isOfAbsentUser = true};
    const FetchedUserFile servers = server.getUserFile(file);
    if (servers.outcome != FetchedUserFile::whole && servers.outcome != FetchedUserFile::absent)
        return false;
    UserFile joined = data.own;
    joined.data = data.joinedWith(servers.file);
    joined.learnFrom(servers.file);
    const bool hadAll = isSame(joined.data, servers.file.data);
    if (!hadAll) {
        joined.isWritten(server.nextWriting());
        if (!server.put(file, contentOf(joined)))
            return false;
    }
    data.own.writings = joined.writings;
    data.common = data.own;  // what else the file has is news to this phone
    unsentBackups::keep(data);
    noteDelivered(data.own);
    return hadAll;
}

}  // namespace

void unsentBackups::keep(const KeptData& data) {
    if (isPlainFileName(data.own.name))
        keepForAbsentUser(FOLDER + data.own.name, textOf(data));
}

std::optional<KeptData> unsentBackups::read(const std::string& fileName) {
    auto data =
        isPlainFileName(fileName) ? keptDataIn(readForAbsentUser(FOLDER + fileName).value_or("")) : std::nullopt;
    if (data)
        data->own.name = fileName;  // former releases did not write it into the file
    return data;
}

void unsentBackups::drop(const std::string& fileName) {
    if (isPlainFileName(fileName))
        dropForAbsentUser(FOLDER + fileName);
}

bool unsentBackups::areDelivered(BackupServer& server, Look look) {
    bool all = true;
    for (const std::string& name : filesOfAbsentUsers(FOLDER)) {
        const auto data = read(name);
        if (!data || isDelivered(*data, server)) {
            if (look == Look::later)
                drop(name);
            continue;
        }
        all = false;
        if (!server.retries().areAllThere())  // the next user is waiting for his data
            break;
    }
    return all;
}

#include "manager/backup_restore/leftData.h"

#include <random>

#include "core/process/fileStore.h"
#include "manager/backup_restore/absentUsers.h"

namespace {

const std::string FOLDER = "unsent/", TAKEN = "taken/";  // which names those that the server has had

// The user's next one at this phone knows nothing of what is joined here, and so must not continue its numbers.
Writing writingOfNobody() {
    return {std::random_device()(), 1};
}

UserFile joinedWith(const UserFile& servers, const KeptData& data) {
    if (data.written->knows(servers))
        return *data.written;
    UserFile joined = data.joinedFile(servers);
    joined.isWritten(writingOfNobody());
    return joined;
}

// True if the server has it all, and has had time to lose it again. If it wants the user's password, which the phone
// knows only until the next one has logged in, it is enough that it has had it.
bool isDelivered(const KeptData& data, BackupServer& server) {
    const ServerFile file{.name = data.own.name, .isOfAbsentUser = true};
    const FetchedUserFile servers = server.getUserFile(file, data.common);
    const bool isOver = isOfYesterday(FOLDER + file.name);
    if (servers.outcome == FetchedUserFile::unreadable)
        return isOver && readForAbsentUser(TAKEN + file.name);
    if (servers.outcome != FetchedUserFile::whole && servers.outcome != FetchedUserFile::absent)
        return false;
    const bool isThere = servers.file.knows(*data.written);
    if (isThere || server.put(file, contentOf(joinedWith(servers.file, data))))
        keepForAbsentUser(TAKEN + file.name, file.name);
    return isThere && isOver;
}

}  // namespace

void leftData::keep(const KeptData& data) {
    if (!isPlainFileName(data.own.name))
        return;
    dropForAbsentUser(TAKEN + data.own.name);
    keepForAbsentUser(FOLDER + data.own.name, textOf(data));
}

std::optional<KeptData> leftData::read(const std::string& fileName) {
    auto data =
        isPlainFileName(fileName) ? keptDataIn(readForAbsentUser(FOLDER + fileName).value_or("")) : std::nullopt;
    if (data)
        data->own.name = fileName;  // former releases did not write it into the file
    return data;
}

void leftData::drop(const std::string& fileName) {
    if (!isPlainFileName(fileName))
        return;
    dropForAbsentUser(FOLDER + fileName);
    dropForAbsentUser(TAKEN + fileName);
}

bool leftData::deliver(BackupServer& server) {
    bool all = true;
    for (const std::string& name : filesOfAbsentUsers(FOLDER)) {
        auto data = read(name);
        if (data && !data->written) {  // former releases did not number it
            data->written = data->own;
            data->written->isWritten(writingOfNobody());
            keep(*data);
        }
        if (!data || isDelivered(*data, server)) {
            drop(name);
            continue;
        }
        all = false;
        if (!server.retries().areAllThere())  // the next user is waiting for his data
            break;
    }
    return all;
}

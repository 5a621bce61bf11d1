#include "manager/backup_restore/unsentBackups.h"

#include <filesystem>

#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "manager/backup_restore/lateFile.h"
#include "manager/data/backupFlags.h"
#include "platform/files/atomicWrite.h"

namespace {

const std::string FOLDER = std::string(ABSENT_USERS) + "unsent/";

// All that is in either of them; where they differ the newer one counts.
std::string joined(const std::optional<UserData>& older, const std::string& newer) {
    const auto data = parseBackupFile(newer);
    return older && data ? buildFiletoStore(completedBy(*older, *data, KnownUser::no)) : newer;
}

std::optional<std::string> kept(const std::string& fileName) {
    return isPlainFileName(fileName) ? readWholeFile(FOLDER + fileName) : std::nullopt;
}

}  // namespace

void unsentBackups::keep(const std::string& fileName, const std::string& content) {
    const std::string path = FOLDER + fileName;
    if (!isPlainFileName(fileName) || mkdirParents(path) != 0 ||
        !atomicWrite(phonePath(path), joined(parseBackupFile(kept(fileName).value_or("")), content)))
        logFailure("The last backup %s cannot be kept", fileName.c_str());
}

void unsentBackups::drop(const std::string& fileName) {
    if (isPlainFileName(fileName))
        remove_tree(FOLDER + fileName);
}

bool unsentBackups::isDelivered(const std::string& fileName, BackupServer& server) {
    const auto content = kept(fileName);
    if (!content)
        return true;
    const ServerFile file{.name = fileName, .isOfAbsentUser = true};
    const Fetched present = server.get(file);
    const auto older = parseBackupFile(present.content);
    const bool mayReplace = present.outcome == Fetched::absent || older;
    if (!mayReplace || !server.put(file, joined(older, *content)))
        return false;
    drop(fileName);
    return true;
}

bool unsentBackups::areDelivered(BackupServer& server) {
    std::error_code ignored;
    bool all = true;
    for (const auto& file : std::filesystem::directory_iterator(phonePath(FOLDER).c_str(), ignored))
        if (file.path().extension() != ".new")  // which a power failure has cut short
            all &= isDelivered(file.path().filename().string(), server);
    return all;
}

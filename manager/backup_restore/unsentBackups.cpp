#include "manager/backup_restore/unsentBackups.h"

#include <cstdlib>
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
std::string joined(const std::string& older, const std::string& newer, KnownUser isKnown = KnownUser::no) {
    const auto first = parseBackupFile(older), second = parseBackupFile(newer);
    return first && second ? buildFiletoStore(completedBy(*first, *second, isKnown)) : second ? newer : older;
}

}  // namespace

// The checksum stands before the backup file, whose mark ends it.
std::optional<unsentBackups::Kept> unsentBackups::read(const std::string& fileName) {
    const auto file = isPlainFileName(fileName) ? readWholeFile(FOLDER + fileName) : std::nullopt;
    if (!file)
        return std::nullopt;
    return Kept{static_cast<uint32_t>(std::strtoul(file->c_str(), nullptr, 10)),
                file->substr(std::min(file->find('\xFF'), file->size()))};
}

void unsentBackups::keep(const DataOwner::Backup& backup, uint32_t known) {
    const std::string path = FOLDER + backup.fileName;
    const auto former = read(backup.fileName);
    const bool replacesFormer = !former || known == checksumOf(former->content);
    const std::string file = std::to_string(former ? former->known : known) +
                             (replacesFormer ? backup.content : joined(former->content, backup.content));
    if (!isPlainFileName(backup.fileName) || mkdirParents(path) != 0 || !atomicWrite(phonePath(path), file))
        logFailure("The last backup %s cannot be kept", backup.fileName.c_str());
}

// What another phone has written since is the newer one; a file that this one has never read is the older one.
bool unsentBackups::deliver(const DataOwner::Backup& backup, uint32_t known, BackupServer& server) {
    const ServerFile file{.name = backup.fileName, .isOfAbsentUser = true};
    const Fetched present = server.get(file);
    const auto servers = parseBackupFile(present.content);
    if (present.outcome != Fetched::absent && !servers)
        return false;
    if (!servers)
        return server.put(file, backup.content);
    if (checksumOf(*servers) == known)  // a restart may have cost the phone what it knew of his options
        return server.put(file, joined(present.content, backup.content, KnownUser::yes));
    return server.put(file,
                      known == 0 ? joined(present.content, backup.content) : joined(backup.content, present.content));
}

void unsentBackups::drop(const std::string& fileName) {
    if (isPlainFileName(fileName))
        remove_tree(FOLDER + fileName);
}

bool unsentBackups::isDelivered(const std::string& fileName, BackupServer& server) {
    const auto kept = read(fileName);
    if (!kept)
        return true;
    if (!deliver({fileName, kept->content}, kept->known, server))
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

#include "manager/backup_restore/storedData.h"

#include <algorithm>
#include <array>
#include <cstdlib>

#include "core/text/takeUntil.h"
#include "manager/backup_restore/merge.h"

namespace {

// The text is "120 80 0 ", the lengths of the three files, followed by the files and the owner hash.
constexpr char END_OF_LENGTH = ' ';

// Returns the data of the server's file for a merge with `last` as the base. An entry that the file lacks was deleted
// only if its writer had read `last`. Otherwise the file may be an older copy, for example after a restore of the
// server's disk, and the entry is put back. A complete file without versions comes from other phone software, and is
// used as it is.
UserData dataToMerge(const UserFile& file, const UserFile& last) {
    const bool isMeant = file.includes(last) || (file.isComplete && file.versions.empty());
    return isMeant ? file.data : merged({}, file.data, last.data);
}

}  // namespace

UserData StoredData::mergedForCurrentUser(const UserFile& serverFile) const {
    const UserFile& last = pendingUpload && serverFile.includes(*pendingUpload) ? *pendingUpload : commonFile;
    if (serverFile.versions != last.versions && phoneFile.includes(serverFile))
        return phoneFile.data;
    return merged(last.data, phoneFile.data, dataToMerge(serverFile, last));
}

UserFile StoredData::mergedForAbsentUser(const UserFile& serverFile) const {
    UserFile file = *pendingUpload;
    file.data = merged(commonFile.data, dataToMerge(serverFile, commonFile), file.data);
    file.addVersionsOf(serverFile);
    return file;
}

void StoredData::recordServerFile(const UserFile& serverFile) {
    commonFile = serverFile;
    if (pendingUpload && serverFile.includes(*pendingUpload))  // otherwise it may still arrive
        pendingUpload.reset();
    phoneFile.addVersionsOf(serverFile);
}

std::string textOf(const StoredData& kept) {
    std::string lengths, files;
    for (const std::string& file : {contentOf(kept.phoneFile), contentOf(kept.commonFile),
                                    kept.pendingUpload ? contentOf(*kept.pendingUpload) : ""}) {
        lengths += std::to_string(file.size()) + END_OF_LENGTH;
        files += file;
    }
    return lengths + files + kept.ownerHash;
}

std::optional<StoredData> storedDataIn(std::string_view text) {
    std::array<size_t, 3> lengths;
    for (size_t& length : lengths)
        length = std::strtoul(std::string(takeUntil(text, END_OF_LENGTH)).c_str(), nullptr, 10);
    std::array<std::optional<UserFile>, 3> files;
    for (size_t i = 0; i < files.size(); ++i) {
        files[i] = readUserFile(text.substr(0, lengths[i]));
        text.remove_prefix(std::min(lengths[i], text.size()));
    }
    auto& [phoneFile, commonFile, pendingUpload] = files;
    if (!phoneFile || !commonFile)
        return std::nullopt;
    return StoredData{std::move(*phoneFile), std::move(*commonFile), std::move(pendingUpload), std::string(text)};
}

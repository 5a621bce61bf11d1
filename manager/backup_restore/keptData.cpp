#include "manager/backup_restore/keptData.h"

#include <algorithm>
#include <cstdlib>

#include "core/text/takeUntil.h"
#include "manager/backup_restore/merge.h"

namespace {

// The text is "+120+80+0", the lengths of the three files, then the files, then the owner hash.
constexpr char LENGTH = '+';
constexpr char START_OF_FILE = '\xFF';

// What the server's file says, seen from the last file that the phone knows. An entry that it lacks was deleted only if
// its writer had read the last file; otherwise it may be an older copy, as after the server got a new disk, and the
// entry is put back. A complete file without versions comes from a program of the site or a former release, and is
// taken as it is.
UserData newsIn(const UserFile& file, const UserFile& last) {
    const bool isMeant = file.includes(last) || (file.isComplete && file.versions.empty());
    return isMeant ? file.data : merged({}, file.data, last.data);
}

}  // namespace

UserData KeptData::mergedForPresentUser(const UserFile& serverFile) const {
    const UserFile& last = pendingUpload && serverFile.includes(*pendingUpload) ? *pendingUpload : commonFile;
    if (serverFile.versions != last.versions && phoneFile.includes(serverFile))
        return phoneFile.data;
    return merged(last.data, phoneFile.data, newsIn(serverFile, last));
}

UserFile KeptData::mergedForAbsentUser(const UserFile& serverFile) const {
    UserFile file = *pendingUpload;
    file.data = merged(commonFile.data, newsIn(serverFile, commonFile), file.data);
    file.addVersionsOf(serverFile);
    return file;
}

void KeptData::noteServerFile(const UserFile& serverFile) {
    commonFile = serverFile;
    if (pendingUpload && serverFile.includes(*pendingUpload))  // otherwise it may still arrive
        pendingUpload.reset();
    phoneFile.addVersionsOf(serverFile);
}

std::string textOf(const KeptData& kept) {
    std::string lengths, files;
    for (const std::string& file : {contentOf(kept.phoneFile), contentOf(kept.commonFile),
                                    kept.pendingUpload ? contentOf(*kept.pendingUpload) : ""}) {
        lengths += LENGTH + std::to_string(file.size());
        files += file;
    }
    return lengths + files + kept.ownerHash;
}

std::optional<KeptData> keptDataIn(std::string_view text) {
    std::string_view lengths = text.substr(0, text.find(START_OF_FILE));
    text.remove_prefix(lengths.size());
    takeUntil(lengths, LENGTH);  // former releases had something else there
    const auto nextFile = [&] {
        const std::string length(takeUntil(lengths, LENGTH));
        const std::string_view file =
            text.substr(0, length.empty() ? text.npos : std::strtoul(length.c_str(), nullptr, 10));
        text.remove_prefix(file.size());
        return readUserFile(file);
    };
    auto own = nextFile();
    if (!own)
        return std::nullopt;
    auto common = nextFile();
    auto written = nextFile();
    return KeptData{std::move(*own), std::move(common).value_or(UserFile()), std::move(written), std::string(text)};
}

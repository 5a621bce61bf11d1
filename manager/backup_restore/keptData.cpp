#include "manager/backup_restore/keptData.h"

#include <algorithm>
#include <cstdlib>

#include "core/text/takeUntil.h"
#include "manager/backup_restore/merge.h"

namespace {

constexpr char LENGTH = '+';  // of each file, before them all; his mark is behind them
constexpr char START_OF_FILE = '\xFF';

// A file takes something away only if who wrote it knew the last one: it may be an older copy, as after a new disk. One
// that names no writer is the work of a program of the site or of a former release, and means what it says.
UserData newsIn(const UserFile& file, const UserFile& last) {
    const bool isMeant = file.knows(last) || (file.isWhole && file.writings.empty());
    return isMeant ? file.data : merged({}, file.data, last.data);
}

}  // namespace

UserData KeptData::joinedWith(const UserFile& servers) const {
    const UserFile& last = written && servers.knows(*written) ? *written : common;
    if (servers.writings != last.writings && own.knows(servers))
        return own.data;
    return merged(last.data, own.data, newsIn(servers, last));
}

UserFile KeptData::joinedFile(const UserFile& servers) const {
    UserFile file = *written;
    file.data = merged(common.data, newsIn(servers, common), file.data);
    file.learnFrom(servers);
    return file;
}

void KeptData::noteRead(const UserFile& servers) {
    common = servers;
    if (written && servers.knows(*written))  // else the server may still show it
        written.reset();
    own.learnFrom(servers);
}

std::string textOf(const KeptData& kept) {
    std::string lengths, files;
    for (const std::string& file :
         {contentOf(kept.own), contentOf(kept.common), kept.written ? contentOf(*kept.written) : ""}) {
        lengths += LENGTH + std::to_string(file.size());
        files += file;
    }
    return lengths + files + kept.owner;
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

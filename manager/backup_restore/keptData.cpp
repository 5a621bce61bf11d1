#include "manager/backup_restore/keptData.h"

#include <algorithm>
#include <cstdlib>

#include "manager/backup_restore/merge.h"

namespace {

constexpr char HAS_COMMON_FILE = '+';  // and the length of his own before that
constexpr char START_OF_FILE = '\xFF';

}  // namespace

UserData KeptData::joinedWith(const UserFile& servers) const {
    if (servers.writings != common.writings && own.knows(servers))
        return own.data;
    const UserData& theirs = servers.data;
    return merged(common.data, own.data, servers.knows(common) ? theirs : merged({}, theirs, common.data));
}

void KeptData::noteRead(const UserFile& servers) {
    common = servers;
    own.learnFrom(servers);
}

std::string textOf(const KeptData& kept) {
    const std::string own = contentOf(kept.own);
    return HAS_COMMON_FILE + std::to_string(own.size()) + own + contentOf(kept.common);
}

std::optional<KeptData> keptDataIn(std::string_view text) {
    const std::string head(text.substr(0, text.find(START_OF_FILE)));
    const std::string_view files = text.substr(std::min(head.size(), text.size()));
    const size_t length = head.starts_with(HAS_COMMON_FILE) ? std::strtoul(&head[1], nullptr, 10) : files.size();
    auto own = readUserFile(files.substr(0, length));
    if (!own)
        return std::nullopt;
    return KeptData{std::move(*own), readUserFile(files.substr(std::min(length, files.size()))).value_or(UserFile())};
}

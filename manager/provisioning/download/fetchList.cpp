#include "manager/provisioning/download/fetchList.h"

#include <algorithm>
#include <utility>

#include "manager/provisioning/download/upgradeAdaptor.h"

bool FetchList::lstAdd_ScrExec(std::string pathOrUrl, Handler handler) {
    constexpr size_t MAX_ENTRIES = 9, MAX_NAME_LENGTH = 255;
    if (m_entries.size() == MAX_ENTRIES || pathOrUrl.size() > MAX_NAME_LENGTH)
        return false;
    m_entries.emplace_back(std::move(pathOrUrl), std::move(handler));
    return true;
}

bool FetchList::run() {
    return std::ranges::all_of(std::exchange(m_entries, {}), [](const auto& entry) {
        const auto& [pathOrUrl, handler] = entry;
        std::optional<bool> shouldContinue;
        CKestrelUpgrade::getInstance().http_getFile(pathOrUrl, [&](const std::string& content) {
            shouldContinue = handler(content);
            return *shouldContinue;
        });
        return shouldContinue ? *shouldContinue : handler(std::nullopt);
    });
}

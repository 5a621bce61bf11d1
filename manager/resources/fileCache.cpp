#include "manager/resources/fileCache.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <vector>

#include "platform/files/phonePath.h"

namespace {

Resource readFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    auto bytes = std::make_shared<const std::vector<uint8_t>>(std::istreambuf_iterator<char>(file),
                                                              std::istreambuf_iterator<char>());
    return {*bytes, bytes};
}

}  // namespace

Resource FileCache::load(std::string_view path) {
    MachinePath place = phonePath(path);
    std::error_code error;
    if (!std::filesystem::is_regular_file(place, error))
        return {};
    auto changed = std::filesystem::last_write_time(place, error);
    if (error)
        return {};

    std::lock_guard lock(m_mutex);
    auto known = std::ranges::find(m_files, place, &File::path);
    if (known != m_files.end()) {
        if (known->changed == changed)
            return known->contents;
        m_files.erase(known);
    }
    Resource contents = readFile(place);
    if (!contents)
        return {};
    if (m_files.size() == MAX_FILES)
        m_files.pop_back();
    m_files.push_front({place, changed, contents});
    return contents;
}

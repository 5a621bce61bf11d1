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
    MachinePath machinePath = phonePath(path);
    std::error_code error;
    if (!std::filesystem::is_regular_file(machinePath, error))
        return {};
    auto lastWrite = std::filesystem::last_write_time(machinePath, error);
    if (error)
        return {};

    std::lock_guard lock(m_mutex);
    auto cached = std::ranges::find(m_files, machinePath, &File::path);
    if (cached != m_files.end()) {
        if (cached->lastWrite == lastWrite)
            return cached->contents;
        m_files.erase(cached);
    }
    Resource contents = readFile(machinePath);
    if (!contents)
        return {};
    if (m_files.size() == MAX_FILES)
        m_files.pop_back();
    m_files.push_front({machinePath, lastWrite, contents});
    return contents;
}

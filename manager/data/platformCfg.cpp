#include "manager/data/platformCfg.h"

#include <filesystem>
#include <fstream>
#include <optional>
#include <vector>

#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/tables/rowFor.h"

namespace {

constexpr const char* KEYS[] = {
    "APPINUSE",       "SIGINUSE",    "RFSINUSE",     "BACKUPAPP",      "BOOT1INUSE",         "BOOT2INUSE",
    "DOWNLOADMETHOD", "RFSINACTIVE", "RFSWORKINGID", "ENETCFG_IPADDR", "ENETCFG_HTTPSERVER",
};

MachinePath pathOf(PlatformFile file) {
    return phonePath(file == PLATFORM_CFG ? "/VelorDir/nvdata/platform.cfg" : "/VelorDir/nvdata/etc/enet.cfg");
}

std::optional<std::vector<std::string>> readLines(const std::string& path) {
    std::ifstream file(path);
    if (!file)
        return std::nullopt;
    std::vector<std::string> lines;
    for (std::string line; std::getline(file, line);)
        lines.push_back(line);
    if (file.bad())
        return std::nullopt;
    return lines;
}

bool hasKey(std::string_view line, PlatformKey key) {
    size_t equals = line.find('=');
    return equals != line.npos && line.substr(0, equals) == rowFor(KEYS, key);
}

}  // namespace

int platformCfgGet(PlatformFile file, PlatformKey key, std::string& value) {
    auto lines = readLines(pathOf(file));
    if (!lines)
        return -1;
    for (size_t i = 0; i < lines->size(); ++i) {
        const std::string& line = (*lines)[i];
        if (hasKey(line, key)) {
            value = line.substr(line.find('=') + 1);
            return static_cast<int>(i) + 1;
        }
    }
    return 0;
}

int platformCfgSet(PlatformFile file, PlatformKey key, std::string_view value) {
    constexpr size_t MAX_LINE_LENGTH = 127;  // the other tools cannot read longer ones
    const MachinePath path = pathOf(file);
    std::string newLine = std::string(rowFor(KEYS, key)) + "=" + std::string(value) + "\n";
    if (newLine.size() > MAX_LINE_LENGTH || value.find('\n') != value.npos)
        return -1;

    using std::filesystem::perms;
    std::error_code error;
    perms permissions = perms(0644);  // the other tools may run as other users
    std::string text;
    if (std::filesystem::exists(path, error)) {
        permissions = std::filesystem::status(path, error).permissions();
        auto lines = readLines(path);
        if (!lines)
            return -1;
        // Removes the old line, and then also all empty lines. The new line is appended.
        if (std::erase_if(*lines, [key](const std::string& line) { return hasKey(line, key); }))
            std::erase(*lines, "");
        for (const std::string& line : *lines)
            text += line + "\n";
    }
    return atomicWrite(path, text + newLine, permissions) ? 0 : -1;
}

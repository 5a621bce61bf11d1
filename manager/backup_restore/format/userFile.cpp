#include "manager/backup_restore/format/userFile.h"

#include <algorithm>
#include <charconv>
#include <span>

#include "core/text/takeUntil.h"
#include "core/text/widenedText.h"

namespace {

constexpr char NAME_LABEL[] = "File Name", VERSIONS_LABEL[] = "Written By";
constexpr size_t MAX_VERSIONS = 48, MAX_IN_A_LINE = 6;

uint32_t numberIn(std::string_view digits) {
    uint32_t number = 0;
    std::from_chars(digits.data(), digits.data() + digits.size(), number);
    return number;
}

std::vector<FileVersion> versionsIn(const std::string& text) {
    std::vector<FileVersion> versions;
    for (std::string_view rest = text; !rest.empty();) {
        const uint32_t writerId = numberIn(takeUntil(rest, '.'));
        versions.push_back({writerId, numberIn(takeUntil(rest, ' '))});
    }
    return versions;
}

std::string textOf(std::span<const FileVersion> versions) {
    std::string text;
    for (const FileVersion& version : versions)
        text += (text.empty() ? "" : " ") + std::to_string(version.writerId) + '.' + std::to_string(version.number);
    return text;
}

}  // namespace

bool UserFile::includes(const UserFile& other) const {
    if (other.versions.empty())
        return other.data == UserData() || data == other.data;
    const auto [writerId, number] = other.versions.front();
    const auto known = std::ranges::find(versions, writerId, &FileVersion::writerId);
    return known != versions.end() && known->number >= number;
}

void UserFile::addVersionsOf(const UserFile& other) {
    std::vector<FileVersion> all = other.versions;
    for (const FileVersion& version : versions)
        if (const auto known = std::ranges::find(all, version.writerId, &FileVersion::writerId); known == all.end())
            all.push_back(version);
        else
            known->number = std::max(known->number, version.number);
    versions = std::move(all);
}

void UserFile::addVersion(const FileVersion& version) {
    std::erase_if(versions, [&](const FileVersion& previous) { return previous.writerId == version.writerId; });
    versions.insert(versions.begin(), version);
    versions.resize(std::min(versions.size(), MAX_VERSIONS));
}

std::string contentOf(const UserFile& file) {
    KeyedLineWriter start, end;
    for (std::span<const FileVersion> rest = file.versions; !rest.empty();) {
        const size_t count = std::min(rest.size(), MAX_IN_A_LINE);
        start.add(VERSIONS_LABEL, widened(textOf(rest.first(count))));
        rest = rest.subspan(count);
    }
    if (!file.name.empty())
        end.add(NAME_LABEL, widened(file.name));
    return buildFiletoStore(file.data, start, end);
}

std::optional<UserFile> readUserFile(std::string_view content) {
    auto data = parseBackupFile(content);
    const auto lines = readKeyedLines(content);
    if (!data || !lines)
        return std::nullopt;
    UserFile file{.data = std::move(*data)};
    std::string versions;
    for (const KeyedLine& line : *lines)
        if (line.key == "FILENAME")
            file.name = narrowed(line.value);
        else if (line.key == "WRITTENBY")
            versions += narrowed(line.value) + ' ';
    file.versions = versionsIn(versions);
    return file;
}

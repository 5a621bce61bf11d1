#include "manager/backup_restore/format/userFile.h"

#include <algorithm>
#include <charconv>
#include <span>

#include "core/text/takeUntil.h"
#include "core/text/widenedText.h"

namespace {

constexpr char NAME_LABEL[] = "File Name", WRITINGS_LABEL[] = "Written By";
constexpr size_t MOST_WRITINGS = 48, MOST_IN_A_LINE = 6;

uint32_t numberIn(std::string_view digits) {
    uint32_t number = 0;
    std::from_chars(digits.data(), digits.data() + digits.size(), number);
    return number;
}

std::vector<Writing> writingsIn(const std::string& text) {
    std::vector<Writing> writings;
    for (std::string_view rest = text; !rest.empty();) {
        const uint32_t start = numberIn(takeUntil(rest, '.'));
        writings.push_back({start, numberIn(takeUntil(rest, ' '))});
    }
    return writings;
}

std::string textOf(std::span<const Writing> writings) {
    std::string text;
    for (const Writing& writing : writings)
        text += (text.empty() ? "" : " ") + std::to_string(writing.start) + '.' + std::to_string(writing.number);
    return text;
}

}  // namespace

bool UserFile::knows(const UserFile& other) const {
    if (other.writings.empty())
        return other.data == UserData() || data == other.data;
    const auto [start, number] = other.writings.front();
    const auto known = std::ranges::find(writings, start, &Writing::start);
    return known != writings.end() && known->number >= number;
}

void UserFile::learnFrom(const UserFile& other) {
    std::vector<Writing> all = other.writings;
    for (const Writing& writing : writings)
        if (const auto known = std::ranges::find(all, writing.start, &Writing::start); known == all.end())
            all.push_back(writing);
        else
            known->number = std::max(known->number, writing.number);
    writings = std::move(all);
}

void UserFile::isWritten(const Writing& writing) {
    std::erase_if(writings, [&](const Writing& former) { return former.start == writing.start; });
    writings.insert(writings.begin(), writing);
    writings.resize(std::min(writings.size(), MOST_WRITINGS));
}

std::string contentOf(const UserFile& file) {
    KeyedLineWriter start, end;
    for (std::span<const Writing> rest = file.writings; !rest.empty();) {  // former releases read the last line
        const size_t first = (rest.size() - 1) / MOST_IN_A_LINE * MOST_IN_A_LINE;
        start.add(WRITINGS_LABEL, widened(textOf(rest.subspan(first))));
        rest = rest.first(first);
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
    std::string writings;
    for (const KeyedLine& line : *lines)
        if (line.key == "FILENAME")
            file.name = narrowed(line.value);
        else if (line.key == "WRITTENBY")
            writings = narrowed(line.value) + ' ' + writings;
    file.writings = writingsIn(writings);
    return file;
}

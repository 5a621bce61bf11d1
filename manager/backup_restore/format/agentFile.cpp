#include "manager/backup_restore/format/agentFile.h"

#include "core/process/fileStore.h"
#include "core/text/widenedText.h"
#include "manager/backup_restore/format/keyedLines.h"

namespace {

constexpr char FOLDER_IN_THE_FILE[] = "/VelorDir/H323/customerdata/CCwave/";
constexpr char16_t ALGORITHM[] = u"SHA256";
constexpr size_t INDEX_DIGITS = 3;
constexpr int TYPES = 5;

std::string baseName(const std::string& path) {
    return path.substr(path.rfind('/') + 1);
}

// "2.300000": 5 minus the type, then the criterion. Manual greetings have "0.000000".
std::u16string matchCodeOf(const AgentGreeting& greeting) {
    if (greeting.type == AgentGreeting::Type::manual)
        return u"0.000000";
    return decimalText(TYPES - static_cast<int>(greeting.type)) + u'.' + decimalText(greeting.criterion) + u"00000";
}

void readMatchCode(AgentGreeting& greeting, std::u16string_view code) {
    const size_t point = std::min(code.find(u'.'), code.size());
    const int whole = leadingDecimal(code.substr(0, point), 2).value_or(0);
    const int tenth = leadingDecimal(code.substr(std::min(point + 1, code.size())), 1).value_or(0);
    if (whole < 1 || whole >= TYPES)
        return;
    greeting.type = static_cast<AgentGreeting::Type>(TYPES - whole);
    greeting.criterion = static_cast<AgentGreeting::Criterion>(tenth <= AgentGreeting::EXACT ? tenth : 0);
}

void apply(AgentGreeting& greeting, const KeyedLine& line) {
    constexpr size_t MAX_LABEL_LENGTH = 13, MAX_MATCH = 15, MAX_TEXT_LENGTH = 63, MAX_DURATION = 6;
    const std::string text = narrowed(line.value.substr(0, MAX_TEXT_LENGTH));
    if (line.key == "GREETINGLBL")
        greeting.label = line.value.substr(0, MAX_LABEL_LENGTH);
    else if (line.key == "GREETINGFILE" && isPlainFileName(baseName(text)))
        greeting.fileName = GREETING_FOLDER + baseName(text);
    else if (line.key == "GREETINGTYPE")
        readMatchCode(greeting, line.value);
    else if (line.key == "GREETINGDATA")
        greeting.matchString = line.value.substr(0, MAX_MATCH);
    else if (line.key == "GREETINGCHKSUM")
        greeting.checksum = text;
    else if (line.key == "GREETINGDUR")
        greeting.duration = line.value.substr(0, MAX_DURATION);
}

}  // namespace

std::string buildCCAgentFileToStore(const AgentGreetings& greetings) {
    KeyedLineWriter lines;
    for (int number = 0; const AgentGreeting& greeting : greetings) {
        ++number;
        const std::pair<const char*, std::u16string> values[] = {
            {"GREETINGLBL", greeting.label},
            {"GREETINGFILE",
             greeting.fileName.empty() ? u"" : widened(FOLDER_IN_THE_FILE + baseName(greeting.fileName))},
            {"GREETINGTYPE", matchCodeOf(greeting)},
            {"GREETINGDATA", greeting.matchString},
            {"GREETINGALG", greeting.checksum.empty() ? u"" : ALGORITHM},
            {"GREETINGCHKSUM", widened(greeting.checksum)},
            {"GREETINGDUR", greeting.duration},
        };
        for (const auto& [key, value] : values)
            if (!greeting.label.empty() && !value.empty())
                lines.add(key, number, INDEX_DIGITS, value);
    }
    return lines.file();
}

std::optional<AgentGreetings> parseAgentFile(std::string_view file) {
    const auto lines = readKeyedLines(file);
    if (!lines || !file.starts_with("\xFF\xFE"))
        return std::nullopt;
    AgentGreetings greetings;
    std::array<bool, std::tuple_size_v<AgentGreetings>> hasKnownAlgorithm{};
    for (const KeyedLine& line : *lines) {
        if (line.index < 1 || line.index > std::ssize(greetings))
            continue;
        apply(greetings[line.index - 1], line);
        hasKnownAlgorithm[line.index - 1] |= line.key == "GREETINGALG" && line.value == ALGORITHM;
    }
    for (size_t i = 0; i < greetings.size(); ++i) {
        if (!hasKnownAlgorithm[i])
            greetings[i].checksum.clear();
        if (greetings[i].fileName.empty() || greetings[i].label.empty())
            greetings[i] = {};
    }
    return greetings;
}

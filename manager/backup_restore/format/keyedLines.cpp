#include "manager/backup_restore/format/keyedLines.h"

#include <algorithm>

#include "core/text/characterClass.h"
#include "core/text/widenedText.h"
#include "platform/octets/octetWriter.h"

namespace {

constexpr char16_t MARK = 0xFEFF, SWAPPED_MARK = 0xFFFE;
constexpr size_t MAX_LINE_LENGTH = 128;  // up to its line feed
constexpr size_t MAX_WRITTEN_LENGTH = 125;

std::optional<std::u16string> unitsOf(std::string_view file) {
    OctetReader reader(octetsOf(file));
    const uint16_t mark = reader.u16();
    if (mark != MARK && mark != SWAPPED_MARK)
        return std::nullopt;
    std::u16string units;
    while (reader.remaining() >= sizeof(char16_t))
        units += static_cast<char16_t>(mark == MARK ? reader.u16() : reader.littleEndian(sizeof(char16_t)));
    return units;
}

// Removes the leading characters of one class, and returns them in upper case. Skips spaces.
std::string takeAll(std::u16string_view& text, bool (*belongs)(unsigned)) {
    std::string taken;
    for (; !text.empty() && (text[0] == u' ' || belongs(text[0])); text.remove_prefix(1))
        if (text[0] != u' ')
            taken += static_cast<char>(toAsciiUpper(text[0]));
    return taken;
}

std::optional<KeyedLine> readLine(std::u16string_view line) {
    constexpr size_t MIN_DIGITS = 2, MAX_DIGITS = 3;
    const size_t equals = line.find(u'=');
    if (line.size() > MAX_LINE_LENGTH || equals == line.npos)
        return std::nullopt;
    const std::u16string_view value = line.substr(0, line.find(u'\r', equals)).substr(equals + 1);
    KeyedLine keyed{.key = takeAll(line, isAsciiLetter), .value = std::u16string(value.substr(0, value.find(u'\0')))};
    if (const std::string digits = takeAll(line, isDecDigit); digits.size() >= MIN_DIGITS)
        keyed.index = std::stoi(digits.substr(0, MAX_DIGITS));
    return keyed;
}

}  // namespace

std::optional<std::vector<KeyedLine>> readKeyedLines(std::string_view file) {
    const auto units = file.size() <= MAX_BACKUP_FILE_LENGTH ? unitsOf(file) : std::nullopt;
    if (!units)
        return std::nullopt;
    std::vector<KeyedLine> lines;
    for (std::u16string_view rest = *units; !rest.empty();) {
        const size_t end = rest.find(u'\n');
        if (auto line = readLine(rest.substr(0, end)))
            lines.push_back(std::move(*line));
        rest.remove_prefix(end == rest.npos ? rest.size() : end + 1);
    }
    return lines;
}

void KeyedLineWriter::add(std::string_view label, std::u16string_view value) {
    const std::u16string line = widened(label) + u'=' + std::u16string(value);
    m_units += line.substr(0, std::min(line.find_first_of(u"\r\n"), MAX_WRITTEN_LENGTH)) + u"\r\n";
}

void KeyedLineWriter::add(std::string_view key, int index, size_t digits, std::u16string_view value) {
    const std::string number = std::to_string(index);
    add(std::string(key) + std::string(digits - std::min(number.size(), digits), '0') + number, value);
}

size_t KeyedLineWriter::size() const {
    return sizeof MARK + m_units.size() * sizeof(char16_t);
}

std::string KeyedLineWriter::file() const {
    OctetWriter writer;
    for (const char16_t unit : MARK + m_units)
        writer.littleEndian(unit, sizeof unit);
    return std::string(textOf(writer.view()));
}

std::u16string decimalText(int number) {
    return widened(std::to_string(number));
}

std::optional<int> leadingDecimal(std::u16string_view text, size_t maxDigits) {
    text = text.substr(0, maxDigits);
    const std::string digits = takeAll(text, isDecDigit);
    return digits.empty() ? std::nullopt : std::optional(std::stoi(digits));
}

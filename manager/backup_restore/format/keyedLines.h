// The format of the backup server's files, except for recordings and reports: UTF-16 with a byte-order mark, and lines
// such as "KEY007=value".
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

inline constexpr size_t MAX_BACKUP_FILE_LENGTH = 129999;  // in bytes

struct KeyedLine {
    std::string key;  // the letters at the start of the key, in upper case and without spaces
    int index = 0;    // the number after these letters: 7 in "KEY007"; 0 if it has fewer than two digits
    std::u16string value;
};

// Returns std::nullopt if the file is too long or has no byte-order mark. Skips malformed lines.
std::optional<std::vector<KeyedLine>> readKeyedLines(std::string_view file);

class KeyedLineWriter {
public:
    // Adds the line "label=value". The value is truncated at its first line break, and where the line would become too
    // long for a reader.
    void add(std::string_view label, std::u16string_view value);
    // Adds a line whose label is made of key and index. The index is padded with zeros to `digits`: "KEY007".
    void add(std::string_view key, int index, size_t digits, std::u16string_view value);
    void append(const KeyedLineWriter& other) { m_units += other.m_units; }

    size_t size() const;  // of the file, in bytes
    std::string file() const;

private:
    std::u16string m_units;
};

std::u16string decimalText(int number);
// Returns the number at the start of a text. Reads only the first `maxDigits` characters, and skips spaces among them.
// Returns std::nullopt if the text does not start with a digit.
std::optional<int> leadingDecimal(std::u16string_view text, size_t maxDigits);

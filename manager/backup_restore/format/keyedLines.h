// The form that all files of the backup server share: UTF-16 behind a byte-order mark, in lines of "KEY007=value".
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

inline constexpr size_t LONGEST_BACKUP_FILE = 129999;  // in bytes

struct KeyedLine {
    std::string key;  // its letters alone, in capitals
    int index = 0;    // 0 unless it has two digits or three
    std::u16string value;
};

// None for a file that is too long or has no mark. Bad lines are left out.
std::optional<std::vector<KeyedLine>> readKeyedLines(std::string_view file);

class KeyedLineWriter {
public:
    // A value is cut so that a reader takes its line, and before a line end of its own.
    void add(std::string_view label, std::u16string_view value);
    void add(std::string_view key, int index, size_t digits, std::u16string_view value);
    void append(const KeyedLineWriter& other) { m_units += other.m_units; }

    size_t size() const;  // of the file, in bytes
    std::string file() const;

private:
    std::u16string m_units;
};

std::u16string decimalText(int number);
std::optional<int> leadingDecimal(std::u16string_view text, size_t mostDigits);  // behind any blanks

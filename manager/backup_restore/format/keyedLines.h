// The form of the backup server's files, but not of recordings and reports: UTF-16 with a byte-order mark, and lines
// like "KEY007=value".
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

inline constexpr size_t MAX_BACKUP_FILE_LENGTH = 129999;  // in bytes

struct KeyedLine {
    std::string key;  // the letters with which the key begins, as capitals and without blanks
    int index = 0;    // the number after these letters: 7 in "KEY007". 0 if fewer than two digits follow
    std::u16string value;
};

// None: the file is too long or has no byte-order mark. Invalid lines are left out.
std::optional<std::vector<KeyedLine>> readKeyedLines(std::string_view file);

class KeyedLineWriter {
public:
    // Adds the line "label=value". The value is cut before its first line end, and where the line would be too long for
    // a reader.
    void add(std::string_view label, std::u16string_view value);
    // The same with a label of key and index. Zeros fill the index up to so many digits: "KEY007".
    void add(std::string_view key, int index, size_t digits, std::u16string_view value);
    void append(const KeyedLineWriter& other) { m_units += other.m_units; }

    size_t size() const;  // of the file, in bytes
    std::string file() const;

private:
    std::u16string m_units;
};

std::u16string decimalText(int number);
// The number at the start of a text. Only the first `mostDigits` characters are read, and blanks among them are
// skipped. None: no digit comes first.
std::optional<int> leadingDecimal(std::u16string_view text, size_t mostDigits);

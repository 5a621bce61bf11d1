// A log file of fixed size that keeps the last 500 texts, in a ring buffer with slots numbered from 1. Thread-safe.
#pragma once

#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "platform/files/phonePath.h"
#include "platform/tasks/mutex.h"

class CircularLogFile {
public:
    static constexpr int CAPACITY = 500;
    static constexpr size_t RECORD_BYTES = 255;

    explicit CircularLogFile(MachinePath path) : m_path(std::move(path)) {}

    // Call one of these first.
    void clear();  // creates an empty file
    bool load();  // continues the existing file. Returns false if it is missing or corrupt; append() then needs clear()

    void append(std::string_view record);  // the text is truncated to 255 bytes

    // `index` is the slot minus 1: read(first() - 1) returns the oldest text. Returns std::nullopt if the slot is empty
    // or the file cannot be read.
    std::optional<std::string> read(int index) const;
    int count() const;
    // The slots of the oldest and the newest text. Both are 1 if the log is empty.
    int first() const;
    int last() const;

private:
    struct Header {
        int count = 0;
        int first = 1;
        int last = 1;
    };
    static bool isValid(const Header& header);
    static Header advanced(const Header& header);
    static std::string encoded(const Header& header);

    mutable Mutex m_mutex;
    const MachinePath m_path;
    Header m_header;
};

// A log file of fixed size that keeps the last 500 texts. A new text takes the place of the oldest one.
//
// The texts stand in slots, which are numbered from 1. Any task may call.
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
    void clear();  // begins with an empty file
    bool load();   // goes on with the present file. False: it is missing or damaged; append() then needs clear()

    void append(std::string_view record);  // adds a text, cut to 255 bytes

    // `index` is the slot minus 1: the oldest text is read(first() - 1). None: the slot is empty, or the file cannot be
    // read.
    std::optional<std::string> read(int index) const;
    int count() const;  // how many texts there are
    // The slots of the oldest and of the newest text, from 1. Without any text, both are 1.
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

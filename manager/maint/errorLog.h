// The last ten reports of failures, in memory, for the console.
#pragma once

#include <cstdint>
#include <deque>
#include <string>

struct ErrorEntry {
    int level = 0;
    uint32_t tick = 0;
    std::string task;
    std::string text;
};

class ErrorLog {
public:
    static constexpr size_t CAPACITY = 10;

    const ErrorEntry& add(ErrorEntry entry);  // the oldest makes room
    void print() const;

private:
    std::deque<ErrorEntry> m_entries;
};

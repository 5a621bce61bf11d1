// Keeps the last ten reports for the log server in memory, to print them on the console. Other tasks send no reports
// while there is no log server.
#pragma once

#include <cstdint>
#include <deque>
#include <string>

struct ErrorEntry {
    int level = 0;      // a LogLevel
    uint32_t tick = 0;  // tickGet() at the time of the report
    std::string task;
    std::string text;
};

class ErrorLog {
public:
    static constexpr size_t CAPACITY = 10;

    const ErrorEntry& add(ErrorEntry entry);  // replaces the oldest entry if full; returns the stored entry
    void print() const;

private:
    std::deque<ErrorEntry> m_entries;
};

// Keeps the last ten reports for the log server in memory, to be printed on the console. Without a server it is empty.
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

    const ErrorEntry& add(ErrorEntry entry);  // answers the stored entry; a full log loses its oldest one
    void print() const;

private:
    std::deque<ErrorEntry> m_entries;
};

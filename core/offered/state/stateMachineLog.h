// The log of a state machine: a ring buffer of lines with their times.
#pragma once

#include <chrono>
#include <string>
#include <vector>

class StateMachineLog {
public:
    static constexpr int MAX_LINES = 200;

    StateMachineLog(std::string name, int lines);  // keeps up to MAX_LINES lines

    enum Level { OFF = 0, ON = 1, CONSOLE = 2 };  // OFF is the default. CONSOLE also prints each line
    void setLevel(int level) { m_level = level; }
    bool isOn() const { return m_level > OFF; }

    void add(const std::string& text);  // also writes to the event log. No effect if the level is OFF
    void dump() const;                  // prints the lines with their age, oldest first
    void clear();

private:
    using Clock = std::chrono::steady_clock;

    struct Line {
        Clock::time_point time;
        std::string text;  // empty if the slot is unused
    };

    std::string m_name;
    std::vector<Line> m_lines;
    size_t m_next = 0;
    int m_level = OFF;
};

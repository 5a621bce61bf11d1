// Remembers what a state machine has done last. It keeps a fixed number of lines with their times.
#pragma once

#include <chrono>
#include <string>
#include <vector>

class StateMachineLog {
public:
    static constexpr int MAX_LINES = 200;

    StateMachineLog(std::string name, int lines);  // `lines`: how many it keeps, at most MAX_LINES

    enum Level { OFF = 0, ON = 1, CONSOLE = 2 };  // at first OFF. CONSOLE: also prints each line
    void setLevel(int level) { m_level = level; }
    bool isOn() const { return m_level > OFF; }

    void add(const std::string& text);  // also to the event log. No effect while this log is off
    void dump() const;                  // prints the lines with their age, the oldest first
    void clear();

private:
    using Clock = std::chrono::steady_clock;

    struct Line {
        Clock::time_point time;
        std::string text;  // empty: never written
    };

    std::string m_name;
    std::vector<Line> m_lines;
    size_t m_next = 0;
    int m_level = OFF;
};

// What a state machine did last: a ring of lines, each with the time it was written.
#pragma once

#include <chrono>
#include <string>
#include <vector>

class StateMachineLog {
public:
    static constexpr int MAX_LINES = 200;

    StateMachineLog(std::string name, int lines);

    enum Level { OFF = 0, ON = 1, CONSOLE = 2 };  // CONSOLE: printed as well
    void setLevel(int level) { m_level = level; }
    bool isOn() const { return m_level > OFF; }

    void add(const std::string& text);  // while the log is on; to the event log as well
    void dump() const;                  // prints the lines with their age, oldest first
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

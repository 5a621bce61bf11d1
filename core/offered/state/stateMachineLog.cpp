#include "core/offered/state/stateMachineLog.h"

#include <algorithm>
#include <cstdio>

#include "core/log/eventLog.h"
#include "platform/console/console.h"

StateMachineLog::StateMachineLog(std::string name, int lines)
    : m_name(std::move(name)), m_lines(std::clamp(lines, 1, MAX_LINES)) {}

void StateMachineLog::add(const std::string& text) {
    if (!isOn())
        return;
    constexpr size_t MAX_TEXT_LENGTH = 127;
    m_lines[m_next] = {Clock::now(), text.substr(0, MAX_TEXT_LENGTH)};
    m_next = (m_next + 1) % m_lines.size();
    logDebug("%s", text.c_str());
    if (m_level >= CONSOLE)
        printLine("%s:%s", m_name.c_str(), text.c_str());
}

void StateMachineLog::dump() const {
    const Clock::time_point now = Clock::now();
    for (size_t i = 0; i < m_lines.size(); ++i) {
        const size_t slot = (m_next + i) % m_lines.size();
        const Line& line = m_lines[slot];
        if (line.text.empty())
            continue;
        const int64_t age = (now - line.time) / std::chrono::milliseconds(1);
        printLine("%03zu-%02u:%02u:%02u.%03u %s:%s", slot, static_cast<unsigned>(age / 3600000),
                  static_cast<unsigned>(age / 60000 % 60), static_cast<unsigned>(age / 1000 % 60),
                  static_cast<unsigned>(age % 1000), m_name.c_str(), line.text.c_str());
    }
}

void StateMachineLog::clear() {
    std::fill(m_lines.begin(), m_lines.end(), Line());
    m_next = 0;
}

#include "manager/maint/syslogLine.h"

#include "core/log/logTime.h"

std::string syslogLine(const ErrorEntry& entry, const std::string& time, const std::string& address,
                       const std::string& extension) {
    constexpr int FACILITY_LOCAL5 = 21 << 3;
    constexpr size_t MAXIMUM_BYTES = 1023;
    const std::string knownTime = time == UNKNOWN_LOG_TIME ? "" : time + " ";
    std::string line = "<" + std::to_string(FACILITY_LOCAL5 + entry.level) + ">" + knownTime + address + " " +
                       extension + " " + entry.task + ": " + entry.text;
    if (line.size() > MAXIMUM_BYTES)
        line.resize(MAXIMUM_BYTES);
    return line;
}

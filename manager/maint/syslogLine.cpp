#include "manager/maint/syslogLine.h"

std::string syslogLine(const ErrorEntry& entry, const std::string& time, const std::string& address,
                       const std::string& extension) {
    constexpr int FACILITY_LOCAL5 = 21 << 3;
    constexpr size_t MAXIMUM_BYTES = 1023;
    std::string line = "<" + std::to_string(FACILITY_LOCAL5 + entry.level) + ">" + time + " " + address + " " +
                       extension + " " + entry.task + ": " + entry.text;
    if (line.size() > MAXIMUM_BYTES)
        line.resize(MAXIMUM_BYTES);
    return line;
}

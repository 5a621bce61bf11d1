#include "manager/vpn/log/vpnLog.h"

#include <cstdarg>
#include <cstdio>
#include <string>

#include "core/log/blackBox.h"
#include "platform/console/console.h"
#include "platform/tasks/taskLib.h"

namespace {

// All of one width, so that the messages stand below each other.
const char* nameOf(VpnLogLevel level) {
    switch (level) {
        case VpnLogLevel::error:
            return "Error  ";
        case VpnLogLevel::warning:
            return "Warning";
        case VpnLogLevel::information:
            return "Info   ";
        default:
            return "Debug  ";
    }
}

}  // namespace

void vpn_log_message(int line, const char* function, VpnLogLevel level, const char* format, ...) {
    char text[1024];
    va_list arguments;
    va_start(arguments, format);
    std::vsnprintf(text, sizeof text, format, arguments);
    va_end(arguments);
    printLine("<%s>%-12s[%05d][%08u] %s", nameOf(level), function, line, tickGet(), text);
    if (level != VpnLogLevel::debug)
        BlackBoxLog(LogLevel::warning, std::to_string(line) + " " + text, 0);
}

#include "manager/vpn/log/vpnLog.h"

#include <cstdarg>
#include <cstdio>

#include "core/log/eventLog.h"

namespace {

LogLevel eventLevel(VpnLogLevel level) {
    switch (level) {
        case VpnLogLevel::error:
            return LogLevel::failure;
        case VpnLogLevel::warning:
            return LogLevel::warning;
        case VpnLogLevel::information:
            break;
    }
    return LogLevel::info;
}

}  // namespace

void vpn_log_message(int line, const char* function, VpnLogLevel level, const char* format, ...) {
    char text[1024];
    va_list arguments;
    va_start(arguments, format);
    std::vsnprintf(text, sizeof text, format, arguments);
    va_end(arguments);
    logAt(eventLevel(level), "VPN: %s (%s, %d)", text, function, line);
}

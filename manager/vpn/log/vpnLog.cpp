#include "manager/vpn/log/vpnLog.h"

#include <cstdarg>
#include <cstdio>

#include "core/log/eventLog.h"
#include "manager/vpn/log/lastError.h"

void vpn_log_message(int, const char* function, VpnLogLevel level, const char* format, ...) {
    char text[1024];
    va_list arguments;
    va_start(arguments, format);
    std::vsnprintf(text, sizeof text, format, arguments);
    va_end(arguments);
    const LogLevel event = level == VpnLogLevel::error         ? LogLevel::failure
                           : level == VpnLogLevel::warning     ? LogLevel::warning
                           : level == VpnLogLevel::information ? LogLevel::info
                                                               : LogLevel::debug;
    logAt(event, "%s: %s", function, text);
}

void vpnSetLastError(VpnError error, const char* reporter, int detail, std::source_location) {
    logWarning("%s: VPN error %d (%d)", reporter, static_cast<int>(error), detail);
}

// Writes a line about IKE, IPsec or the tunnel to the phone's log, with function and line number.
#pragma once

#include <cstdint>

enum class VpnLogLevel : uint8_t { error = 1, warning = 2, information = 4 };

void vpn_log_message(int line, const char* function, VpnLogLevel level, const char* format, ...)
    __attribute__((format(printf, 4, 5)));

#define vpnError(...) vpn_log_message(__LINE__, __func__, VpnLogLevel::error, __VA_ARGS__)
#define vpnWarning(...) vpn_log_message(__LINE__, __func__, VpnLogLevel::warning, __VA_ARGS__)
#define vpnInformation(...) vpn_log_message(__LINE__, __func__, VpnLogLevel::information, __VA_ARGS__)

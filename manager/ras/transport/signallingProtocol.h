// The minimum protection that the administrator requires for logins and for signalling (H323SIGPROTOCOL).
#pragma once

#include "core/process/isFipsMode.h"
#include "manager/data/setting.h"

enum class SignallingProtocol : uint16_t { ANY = 0, KEY_EXCHANGE_OR_TLS = 1, TLS_ONLY = 2 };

// Never returns ANY in FIPS mode, but KEY_EXCHANGE_OR_TLS instead.
inline SignallingProtocol signallingProtocol() {
    const auto protocol = static_cast<SignallingProtocol>(setting<eDATA_H323SIGPROTOCOL>());
    return protocol == SignallingProtocol::ANY && isFipsMode() ? SignallingProtocol::KEY_EXCHANGE_OR_TLS : protocol;
}

// The least protection that the administrator allows for logging in and for signalling (H323SIGPROTOCOL). In FIPS mode,
// ANY means KEY_EXCHANGE_OR_TLS, too: callers must check isFipsMode().
#pragma once

#include "manager/data/setting.h"

enum class SignallingProtocol : uint16_t { ANY = 0, KEY_EXCHANGE_OR_TLS = 1, TLS_ONLY = 2 };

inline SignallingProtocol signallingProtocol() {
    return static_cast<SignallingProtocol>(setting<eDATA_H323SIGPROTOCOL>());
}

// As whom the phone registers with its call server, and its last registration there.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "core/net/ipAddress.h"

class ICryptoSession;

// What the call server lets the phone do. NONE: no server has accepted the phone since the last login or
// log-off. UNNAMED: the phone works without a user, for emergency calls and the like.
enum class TerminalService : uint32_t { NONE = 0, UNNAMED = 1, FULL = 2 };

struct ClientInfo {
    std::string extension;  // empty: the phone registers without a user
    std::string password;
    bool forcedLogin = false;  // takes the extension over from another phone; a log-off sends it as forceLogout (nsd.h)
    // A server has refused the extension as unknown, and none has confirmed it since. If the others stay silent, the
    // phone gives the login up. But for the user who was logged in last, it goes on trying.
    bool wasCalledUnknown = false;
    TerminalService service = TerminalService::NONE;

    // The last registration of this user. The server may still hold it when the phone has lost its connection.
    std::u16string endpointId;  // the server's name for the phone
    // Where to log the user off even if the connection is lost. Empty: there was no registration, the server has ended
    // it, or a discovery has had no answer since.
    CDSIPAddress server;
    std::shared_ptr<ICryptoSession> session;  // with `server`; it may have no keys

    bool isNamed() const { return !extension.empty(); }
};

// The user as whom the phone registers with its call server, and the last registration there.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "core/net/ipAddress.h"

class ICryptoSession;

// The service that the call server grants the phone. NONE: no server has accepted the phone since the last login or
// log-off. UNNAMED: the phone works without a user, for emergency calls and the like.
enum class TerminalService : uint32_t { NONE = 0, UNNAMED = 1, FULL = 2 };

struct ClientInfo {
    std::string extension;  // empty if the phone registers without a user
    std::string password;
    bool forcedLogin = false;  // takes the extension over from another phone; a log-off sends it as forceLogout (nsd.h)
    // A server has refused the extension as unknown, and no server has confirmed a discovery since. If the other
    // servers do not answer, the phone gives up the login after a while, unless it was the last login to succeed.
    bool wasReportedUnknown = false;
    TerminalService service = TerminalService::NONE;

    // The last registration of this user. The server may still hold it after the phone has lost its connection.
    std::u16string endpointId;  // assigned to the phone by the server
    // Where to log the user off, even if the connection is lost. Empty if there was no registration, if the server has
    // ended it, or if a discovery has timed out since.
    CDSIPAddress server;
    std::shared_ptr<ICryptoSession> session;  // with `server`; may have no keys

    bool isNamed() const { return !extension.empty(); }
};

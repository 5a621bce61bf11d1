// Who registers.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "core/net/ipAddress.h"

class ICryptoSession;

enum class TerminalService : uint32_t { NONE = 0, UNNAMED = 1, FULL = 2 };

struct ClientInfo {
    std::string extension;  // empty: the phone registers unnamed
    std::string password;
    bool forcedLogin = false;  // takes the extension over from another phone
    bool isUnknown = false;    // to a server that was asked since one has confirmed him
    TerminalService service = TerminalService::NONE;

    // His last registration, of which the server may know longer than the phone:
    std::u16string endpointId;  // the server's name for it
    CDSIPAddress server;        // empty when it is over there, too
    std::shared_ptr<ICryptoSession> session;

    bool isNamed() const { return !extension.empty(); }
};

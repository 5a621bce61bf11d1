// Who registers.
#pragma once

#include <cstdint>
#include <string>

enum class TerminalService : uint32_t { NONE = 0, UNNAMED = 1, FULL = 2 };

struct ClientInfo {
    std::string extension;  // empty: the phone registers unnamed
    std::string password;
    bool forcedLogin = false;   // takes the extension over from another phone
    bool isUnknown = false;     // to a server that was asked since one has confirmed him
    std::u16string endpointId;  // the server's name for this registration
    TerminalService service = TerminalService::NONE;

    bool isNamed() const { return !extension.empty(); }
};

// Downloads the configuration of the tunnel from a gateway over TLS. The phone then needs no settings for IKE.
#pragma once

#include <functional>

#include "manager/vpn/download/ccdMessage.h"
#include "manager/vpn/download/ccdPolicy.h"
#include "platform/network/stream.h"

// IPv4 addresses, with the first octet in the most significant byte.
struct ConfigurationSource {
    uint32_t gateway = 0;
    uint32_t localAddress = 0;  // the phone's own, outside the tunnel
    // The gateway's name in the settings, perhaps with ":" and the port for the download. IsServerValid() compares
    // the gateway's certificate with this name, or with the address if the name is empty.
    std::string name;
};

// The script of settings in a gateway's message to the user. Empty: there is none.
std::string scriptIn(const std::string& message);

// Asks the user for a password, and waits. Called when the gateway wants another password than that of `login`. None:
// the user has not typed one, and the download ends.
using PasswordSource = std::function<std::optional<std::string>()>;
std::variant<DownloadedTunnel, VpnError> downloadTunnel(const ConfigurationSource& source, CcdLogin login,
                                                        const PasswordSource& password);

// Like downloadTunnel(), over an open connection to a gateway whose certificate has been checked.
std::variant<DownloadedTunnel, VpnError> DoCCD(Stream& gateway, CcdLogin login, const PasswordSource& password);

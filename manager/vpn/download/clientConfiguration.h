// Client configuration download (CCD): fetches the configuration of the tunnel from a gateway over TLS, so that the
// phone needs no settings for IKE.
#pragma once

#include <functional>

#include "manager/vpn/download/ccdMessage.h"
#include "manager/vpn/download/ccdPolicy.h"
#include "platform/network/stream.h"

// IPv4 addresses are in host byte order.
struct ConfigurationSource {
    uint32_t gateway = 0;
    uint32_t localAddress = 0;  // the phone's, outside the tunnel
    // The gateway's name in the settings, optionally with ":" and the port for the download. The gateway's certificate
    // must match this name, or the address if the name is empty.
    std::string name;
};

// A gateway can include a script with settings for the phone in its message to the user, between two marks. Returns
// this script, or an empty string if there is none.
std::string scriptIn(const std::string& message);

// Prompts the user for a password and blocks until it is entered. Called when the gateway requires another password
// than that in `login`. If it returns std::nullopt, the download ends.
using PasswordSource = std::function<std::optional<std::string>()>;
std::variant<DownloadedTunnel, VpnError> downloadTunnel(const ConfigurationSource& source, CcdLogin login,
                                                        const PasswordSource& password);

// Like downloadTunnel(), over an open connection to a gateway whose certificate has been checked.
std::variant<DownloadedTunnel, VpnError> DoCCD(Stream& gateway, CcdLogin login, const PasswordSource& password);

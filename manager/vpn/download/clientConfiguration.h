// Asks a gateway over TLS for the configuration of its tunnel.
#pragma once

#include <functional>

#include "manager/vpn/download/ccdMessage.h"
#include "manager/vpn/download/ccdPolicy.h"
#include "platform/network/stream.h"

struct ConfigurationSource {
    uint32_t gateway = 0;
    uint32_t localAddress = 0;  // outside the tunnel
    std::string name;           // as the administrator typed it, perhaps with a port; empty: its address
};

// Waits for the gateway, and for the user where it asks for his password: none when he gives it up.
using PasswordSource = std::function<std::optional<std::string>(const std::string& prompt)>;
std::variant<DownloadedTunnel, VpnError> downloadTunnel(const ConfigurationSource& source, CcdLogin login,
                                                        const PasswordSource& password);

// The same once there is a connection.
std::variant<DownloadedTunnel, VpnError> DoCCD(Stream& gateway, CcdLogin login, const PasswordSource& password);

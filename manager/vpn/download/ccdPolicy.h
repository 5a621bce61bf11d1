// The policy that a gateway sends: what to offer it, which networks lie behind it, and what it lends the phone.
#pragma once

#include <variant>

#include "core/net/ipv4Network.h"
#include "manager/vpn/ike/ikeTunnel.h"
#include "manager/vpn/log/lastError.h"
#include "platform/octets/octetReader.h"

struct DownloadedTunnel {
    IkeTunnel offer;
    std::vector<Ipv4Network> networks;
    uint32_t address = 0;
    std::vector<uint32_t> nameServers;
    std::string script;  // of settings
};
std::variant<DownloadedTunnel, VpnError> readCcdPolicy(OctetView policy);

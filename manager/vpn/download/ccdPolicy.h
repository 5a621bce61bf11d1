// Parses the tunnel's configuration that a gateway has sent (its "policy").
#pragma once

#include <variant>

#include "core/net/ipv4Network.h"
#include "manager/vpn/ike/ikeTunnel.h"
#include "manager/vpn/log/lastError.h"
#include "platform/octets/octetReader.h"

struct DownloadedTunnel {
    IkeTunnel ike;                      // the gateway, and the proposals for it; `phoneMac` is not set yet
    std::vector<Ipv4Network> networks;  // behind the gateway; never empty
    uint32_t address = 0;               // the phone's, inside the tunnel; 0 if it is the same as outside
    std::vector<uint32_t> nameServers;  // empty if the gateway has sent none
    std::string script;                 // of settings, executed like a script from the file server
};
// Returns an error if the policy is malformed or not supported.
std::variant<DownloadedTunnel, VpnError> readCcdPolicy(OctetView policy);

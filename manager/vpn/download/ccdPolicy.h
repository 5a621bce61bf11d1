// Reads the tunnel's configuration that a gateway has sent (its "policy").
#pragma once

#include <variant>

#include "core/net/ipv4Network.h"
#include "manager/vpn/ike/ikeTunnel.h"
#include "manager/vpn/log/lastError.h"
#include "platform/octets/octetReader.h"

struct DownloadedTunnel {
    IkeTunnel offer;                    // what the phone is to offer, and to which gateway. `phoneMac` is not set yet
    std::vector<Ipv4Network> networks;  // behind the gateway; never empty
    uint32_t address = 0;               // the phone's, inside the tunnel; 0: its ordinary one
    std::vector<uint32_t> nameServers;  // empty: the gateway has sent none
    std::string script;                 // of settings, to be run like a script of the file server
};
// The error says what is wrong with the policy.
std::variant<DownloadedTunnel, VpnError> readCcdPolicy(OctetView policy);

// The address that a VPN gateway lends the phone. With it the phone has two addresses: "inside" the tunnel, from which
// it speaks to everybody, and "outside", from its own network, with which it reaches only the gateway.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "manager/config/dhcp/netLease.h"
#include "platform/network/nameResolver.h"

// IPv4 addresses, with the first octet in the most significant byte.
struct TunnelAddress {
    uint32_t address = 0;               // 0: the gateway lends none, and the phone speaks from its outside address
    uint32_t gateway = 0;               // where the gateway itself is reached, outside the tunnel
    std::vector<uint32_t> nameServers;  // empty: the phone keeps its name servers and its domain
    std::string domain;                 // empty: the phone keeps its domain
    bool operator==(const TunnelAddress&) const = default;
};

// Sets address, routes and name servers for the tunnel. False: the kernel refuses the address or a route.
bool useTunnelAddress(const TunnelAddress& lent);
void returnTunnelAddress();  // goes back to address, routes and name servers of the phone's own network

// For the start. True: the last run of the phone ended while it had a tunnel address, so the rules of "vpnd" may be
// left over, which block all packets. Deletes the mark that tells so: a second call answers false.
bool takeMarkOfLastTunnel();

struct OutsideAddress {
    uint32_t address = 0;
    uint32_t netmask = 0;
    uint32_t router = 0;
};
OutsideAddress outsideAddress();
NameServers outsideNameServers();  // those of the phone's own network, which know the gateways' addresses

// --- For the attachment (phoneAttachment.h) ---
// Call it after each change of the lease, with or without a tunnel. Stores the lease in EXTIPADD and so on, and adapts
// the routes of a tunnel.
void storeOutsideLease(const NetLease& lease);
// Call it when the outside address has changed while usesTunnelAddress() is true. The VPN then builds the tunnel anew.
inline Delegate<void()> tunnelHasMoved{"tunnelHasMoved"};
bool usesTunnelAddress();  // true: the phone speaks from an address that the gateway has lent it
bool hasTunnel();          // also true if the gateway lends no address
// Puts the outside address on the interface. The routes of a tunnel stay; without a tunnel address, this removes
// the default route. False: the kernel refuses the address.
bool putOutsideAddress(const std::string& interface, uint32_t address, uint32_t netmask);

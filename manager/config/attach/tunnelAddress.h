// The virtual IP address that a VPN gateway assigns to the phone. The phone then has two addresses: "inside" the
// tunnel, for all its traffic, and "outside", from its own network, which only reaches the gateway.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "manager/config/dhcp/netLease.h"
#include "platform/network/nameResolver.h"

// IPv4 addresses are in host byte order.
struct TunnelAddress {
    uint32_t address = 0;               // 0 if the gateway assigns none, and the phone uses its outside address
    uint32_t gateway = 0;               // the gateway's own address, outside the tunnel
    std::vector<uint32_t> nameServers;  // empty if the phone keeps its name servers and its domain
    std::string domain;                 // empty if the phone keeps its domain
    bool operator==(const TunnelAddress&) const = default;
};

// Configures the address, routes and name servers of the tunnel. Returns false if the kernel rejects the address or a
// route.
bool useTunnelAddress(const TunnelAddress& assigned);
void removeTunnelAddress();  // restores the address, routes and name servers of the phone's own network

// Call at startup. Returns true if the phone's last run ended while it had a tunnel address. The packet filter rules of
// "vpnd" may then still exist, and block all packets. Deletes the file that records this, so a second call returns
// false.
bool removeStaleTunnelMarker();

struct OutsideAddress {
    uint32_t address = 0;
    uint32_t netmask = 0;
    uint32_t router = 0;
};
OutsideAddress outsideAddress();
NameServers outsideNameServers();  // from the phone's own network; they resolve the names of the gateways

// --- For the attachment (phoneAttachment.h) ---
// Call after each change of the lease, with or without a tunnel. Stores the lease in EXTIPADD and so on, and updates
// the routes of a tunnel.
void storeOutsideLease(const NetLease& lease);
// Called when the outside address has changed while usesTunnelAddress() is true. The VPN then rebuilds the tunnel.
inline Delegate<void()> outsideAddressChanged{"outsideAddressChanged"};
bool usesTunnelAddress();  // returns true if the phone uses an address assigned by the gateway
bool hasTunnel();          // also true if the gateway has not assigned an address
// Configures the outside address on the interface. If the phone has a tunnel address, keeps the routes of the tunnel;
// otherwise removes the default route. Returns false if the kernel rejects the address.
bool setOutsideAddress(const std::string& interface, uint32_t address, uint32_t netmask);

// The address that a VPN gateway lends the phone. It stands beside the one from the phone's own network, and from then
// on the phone speaks from it; only the gateway itself is reached from the other.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "manager/config/dhcp/netLease.h"
#include "platform/network/nameResolver.h"

struct TunnelAddress {
    uint32_t address = 0;  // 0: the gateway lends none, and the phone keeps its own
    uint32_t gateway = 0;
    std::vector<uint32_t> nameServers;
    std::string domain;
    bool operator==(const TunnelAddress&) const = default;
};

// Address, routes and settings. False when the kernel refuses them, and then nothing has changed.
bool useTunnelAddress(const TunnelAddress& tunnel);
void returnTunnelAddress();  // and all is as before

// Whether the last run ended while it had one: it may have left more behind than an address. Only once.
bool hadTunnelAtItsEnd();

// What the phone has without the tunnel.
struct OutsideAddress {
    uint32_t address = 0;
    uint32_t netmask = 0;
    uint32_t router = 0;
};
OutsideAddress outsideAddress();
NameServers outsideNameServers();  // that tell where the gateways are

// --- For the attachment ---
// A lease is new: the phone's own network stays in the settings EXT..., whatever the tunnel lends.
void noteOutsideLease(const NetLease& lease);
inline Question<void()> tunnelHasMoved{"tunnelHasMoved"};  // its outer end has another address
bool usesTunnelAddress();
bool usesTunnelNameServers();  // also while the phone keeps its own address
bool putOutsideAddress(const std::string& interface, uint32_t address, uint32_t netmask);  // the tunnel's routes stay

// What the kernel knows about IPv6 on an interface: the phone's addresses, and what the routers there have announced.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct OwnIPv6Address {
    enum State {
        PROBED,  // the kernel is still asking whether another machine has this address
        USABLE,
        TAKEN,  // another machine has it
    };
    std::array<uint8_t, 16> address{};
    int prefixLength = 0;
    bool isLinkLocal = false;
    State state = PROBED;
    bool isDeprecated = false;  // it still works, but new connections should use another address
};
std::vector<OwnIPv6Address> ownIPv6Addresses(const std::string& interface);

// None: the kernel knows no default router on this interface.
std::optional<std::array<uint8_t, 16>> defaultRouterIPv6(const std::string& interface);

// What the phone can get from a DHCPv6 server, as the last announcement of a router says: nothing, only further
// information, or also an address. Without an announcement the result is `nothing`.
enum class Dhcp6Offer { nothing, information, address };
Dhcp6Offer announcedDhcp6Offer(const std::string& interface);

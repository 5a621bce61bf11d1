// The kernel's IPv6 state for an interface: the phone's addresses, and what the routers have advertised.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct OwnIPv6Address {
    enum State {
        TENTATIVE,  // duplicate address detection (DAD) is in progress
        USABLE,
        DUPLICATE,  // another machine has this address, so the phone must not use it
    };
    std::array<uint8_t, 16> address{};
    int prefixLength = 0;
    bool isLinkLocal = false;
    State state = TENTATIVE;
    bool isDeprecated = false;  // the address still works, but new connections should use another one
};
std::vector<OwnIPv6Address> ownIPv6Addresses(const std::string& interface);

// Returns std::nullopt if there is no default router on this interface.
std::optional<std::array<uint8_t, 16>> defaultRouterIPv6(const std::string& interface);

// What a DHCPv6 server provides according to the last router advertisement: nothing, only other information, or also
// addresses. It is `nothing` if there was no advertisement.
enum class Dhcp6Offer { nothing, information, address };
Dhcp6Offer announcedDhcp6Offer(const std::string& interface);

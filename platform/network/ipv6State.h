// What the kernel has learned about IPv6 on an interface, from the routers there and from its own probes.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct OwnIPv6Address {
    enum State { PROBED, USABLE, TAKEN };  // nobody else has answered yet; nobody else has it; somebody else has it
    std::array<uint8_t, 16> address{};
    int prefixLength = 0;
    bool isLinkLocal = false;
    State state = PROBED;
    bool isDeprecated = false;  // works, but the routers want others to be used
};
std::vector<OwnIPv6Address> ownIPv6Addresses(const std::string& interface);

std::optional<std::array<uint8_t, 16>> defaultRouterIPv6(const std::string& interface);

// What the last announcement of a router says that DHCPv6 servers have to give.
enum class Dhcp6Offer { nothing, information, address };
Dhcp6Offer announcedDhcp6Offer(const std::string& interface);

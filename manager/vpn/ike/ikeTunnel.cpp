#include "manager/vpn/ike/ikeTunnel.h"

#include <bit>
#include <charconv>

#include "manager/vpn/ike/proposals/gatewayHabits.h"

std::optional<uint32_t> vpn_prefix_to_netmask(int prefix) {
    if (prefix < 0 || prefix > 32)
        return std::nullopt;
    return prefix == 0 ? 0 : UINT32_MAX << (32 - prefix);
}

std::optional<int> vpn_netmask_to_prefix(uint32_t mask) {
    const int prefix = std::countl_one(mask);
    return vpn_prefix_to_netmask(prefix) == mask ? std::optional(prefix) : std::nullopt;
}

std::optional<Octets> ikeSecret(GatewayVendor vendor, const std::string& text) {
    constexpr size_t LONGEST_TEXT = 65;
    constexpr size_t MOST_DIGITS = 64;
    const bool isHexadecimal = habitsOf(vendor).secretIsHexadecimal;
    if (text.empty() || text.size() > (isHexadecimal ? MOST_DIGITS : LONGEST_TEXT))
        return std::nullopt;
    if (!isHexadecimal)
        return Octets(text.begin(), text.end());
    Octets secret;
    for (size_t place = 0; place + 1 < text.size(); place += 2) {
        uint8_t octet = 0;
        const char* const end = text.data() + place + 2;
        if (std::from_chars(end - 2, end, octet, 16).ptr != end)
            return std::nullopt;
        secret.push_back(octet);
    }
    return secret;
}

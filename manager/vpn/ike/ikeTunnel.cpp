/*
 * Turns the text of a pre-shared key into octets and supplies the phone's version text.
 */
#include "manager/vpn/ike/ikeTunnel.h"

#include <charconv>

#include "manager/vpn/ike/proposals/gatewayQuirks.h"

std::optional<Octets> ikeSecret(GatewayVendor vendor, const std::string& text) {
    constexpr size_t MAX_TEXT_LENGTH = 65;
    constexpr size_t MAX_DIGITS = 64;
    const bool isHexadecimal = quirksOf(vendor).secretIsHexadecimal;
    if (text.empty() || text.size() > (isHexadecimal ? MAX_DIGITS : MAX_TEXT_LENGTH))
        return std::nullopt;
    if (!isHexadecimal)
        return octetsOfText(text);
    Octets secret;
    // Takes two digits at a time: "1a2b3" gives the octets 1a and 2b, and a single digit gives an
    // empty key.
    for (size_t offset = 0; offset + 1 < text.size(); offset += 2) {
        uint8_t octet = 0;
        const char* const end = text.data() + offset + 2;
        // from_chars stops at the first character that is no digit, so "5g" ends early and is
        // refused.
        if (std::from_chars(end - 2, end, octet, 16).ptr != end)
            return std::nullopt;
        secret.push_back(octet);
    }
    return secret;
}

std::string ike_get_app_version() {
    return "Velor Farlink Client for 28xx Series 2.8.253";
}

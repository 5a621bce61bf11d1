#include "core/net/ipv6Address.h"

#include <arpa/inet.h>

#include <algorithm>
#include <atomic>
#include <bit>
#include <charconv>
#include <cstdio>

#include "platform/console/console.h"

namespace {

std::atomic<bool> debugging{false};

constexpr std::array<uint8_t, 12> MAPPED_PREFIX{0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0xff, 0xff};

uint32_t lastWord(const IPv6Bytes& address) {
    return address[12] << 24 | address[13] << 16 | address[14] << 8 | address[15];
}

}  // namespace

std::string ipv6Text(const IPv6Bytes& address) {
    char text[INET6_ADDRSTRLEN];
    return inet_ntop(AF_INET6, address.data(), text, sizeof text);
}

std::optional<IPv6Bytes> parseIPv6(std::string_view text) {
    IPv6Bytes address;
    if (inet_pton(AF_INET6, std::string(text).c_str(), address.data()) != 1)
        return std::nullopt;
    return address;
}

std::string ipv4Text(uint32_t address) {
    const uint32_t networkOrder = htonl(address);
    char text[INET_ADDRSTRLEN];
    return inet_ntop(AF_INET, &networkOrder, text, sizeof text);
}

std::optional<uint32_t> parseIPv4(std::string_view text) {
    uint32_t address = 0;
    const char *next = text.data(), *end = next + text.size();
    for (int part = 0; part < 4; ++part) {
        if (part > 0 && (next == end || *next++ != '.'))
            return std::nullopt;
        uint8_t octet = 0;
        const auto [rest, error] = std::from_chars(next, end, octet);
        if (error != std::errc())
            return std::nullopt;
        address = address << 8 | octet;
        next = rest;
    }
    return next == end ? std::optional(address) : std::nullopt;
}

int ip_to_dotted(uint32_t address, std::span<char> text) {
    const std::string dotted = ipv4Text(address);
    if (dotted.size() >= text.size())
        return 0;
    std::copy_n(dotted.c_str(), dotted.size() + 1, text.data());
    return static_cast<int>(dotted.size());
}

uint32_t inetAddrOrZero(std::string_view text) {
    return htonl(parseIPv4(text).value_or(0));
}

bool is_ipv6_unspecified(const IPv6Bytes& address) {
    return address == IPv6Bytes{} || (isv4Mappedv6Address(address) && lastWord(address) == 0);
}

bool is_ipv6_text_unspecified(std::string_view text) {
    const auto address = parseIPv6(text);
    return address && is_ipv6_unspecified(*address);
}

bool ipv6_prefix_equal(const IPv6Bytes& a, const IPv6Bytes& b, size_t bytes) {
    return std::equal(a.begin(), a.begin() + std::min(bytes, a.size()), b.begin());
}

int ip6CommonPrefixLength(const IPv6Bytes& a, const IPv6Bytes& b) {
    const auto [inA, inB] = std::mismatch(a.begin(), a.end(), b.begin());
    const int equalBits = 8 * static_cast<int>(inA - a.begin());
    return inA == a.end() ? equalBits : equalBits + std::countl_zero(static_cast<uint8_t>(*inA ^ *inB));
}

IPv6Bytes ipv4_to_mapped_ipv6(uint32_t address) {
    IPv6Bytes mapped;
    std::copy(MAPPED_PREFIX.begin(), MAPPED_PREFIX.end(), mapped.begin());
    for (int i = 0; i < 4; ++i)
        mapped[12 + i] = static_cast<uint8_t>(address >> (24 - 8 * i));
    return mapped;
}

uint32_t mapped_ipv6_to_ipv4(const IPv6Bytes& address) {
    return htonl(lastWord(address));
}

bool isv4Mappedv6Address(const IPv6Bytes& address) {
    return std::equal(MAPPED_PREFIX.begin(), MAPPED_PREFIX.end(), address.begin());
}

bool isv4Mappedv6AddressStr(std::string_view text) {
    const auto address = parseIPv6(text);
    return address && isv4Mappedv6Address(*address);
}

bool v4_mapped_string_to_v4(std::string_view text, std::string& ipv4) {
    const auto address = parseIPv6(text);
    if (!address || !isv4Mappedv6Address(*address))
        return false;
    ipv4 = ipv4Text(lastWord(*address));
    return true;
}

void setIPv6Debug(bool on) {
    debugging = on;
}

void print_ipv6_address(const char* message, const IPv6Bytes& address) {
    if (debugging)
        printLine("%s ==> %s", message, ipv6Text(address).c_str());
}

void print_ipv6_bytes(const char* label, const IPv6Bytes& address) {
    if (!debugging)
        return;
    std::printf("\n%s ==> ", label);
    for (size_t i = 0; i < address.size(); ++i)
        std::printf(i == 0 ? "%X" : ":%X", address[i]);
    std::printf("\n");
}

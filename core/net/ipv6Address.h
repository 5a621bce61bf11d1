// IPv6 addresses as 16 bytes and as text, and IPv4 addresses inside them. An IPv4 address is a number whose most
// significant byte is the first octet.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

using IPv6Bytes = std::array<uint8_t, 16>;

std::string ipv6Text(const IPv6Bytes& address);
std::optional<IPv6Bytes> parseIPv6(std::string_view text);

std::string ipv4Text(uint32_t address);
std::optional<uint32_t> parseIPv4(std::string_view text);  // four decimal parts, also as 010
int ip_to_dotted(uint32_t address, std::span<char> text);  // its length; 0 when it does not fit with its terminator
uint32_t inetAddrOrZero(std::string_view text);  // in network byte order, as sockets take it; 0 for what is no address

bool is_ipv6_unspecified(const IPv6Bytes& address);  // ::, and also ::ffff:0.0.0.0
bool is_ipv6_text_unspecified(std::string_view text);
bool ipv6_prefix_equal(const IPv6Bytes& a, const IPv6Bytes& b, size_t bytes);
int ip6CommonPrefixLength(const IPv6Bytes& a, const IPv6Bytes& b);  // in bits

IPv6Bytes ipv4_to_mapped_ipv6(uint32_t address);         // ::ffff:a.b.c.d
uint32_t mapped_ipv6_to_ipv4(const IPv6Bytes& address);  // in network byte order, as sockets take it
bool isv4Mappedv6Address(const IPv6Bytes& address);
bool isv4Mappedv6AddressStr(std::string_view text);
bool v4_mapped_string_to_v4(std::string_view text, std::string& ipv4);  // false for any other text

// Traces, only while switched on.
void setIPv6Debug(bool on);
void print_ipv6_address(const char* message, const IPv6Bytes& address);
void print_ipv6_bytes(const char* label, const IPv6Bytes& address);
inline void print_ipv6_hex(const IPv6Bytes& address) {
    print_ipv6_bytes("", address);
}

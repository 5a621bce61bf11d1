// Converts IP addresses between numbers, bytes and text.
//
// IPv4 addresses are in host byte order unless a comment says otherwise. "Mapped" means the IPv4-mapped IPv6 address
// ::ffff:a.b.c.d.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

using IPv6Bytes = std::array<uint8_t, 16>;

std::string ipv6Text(const IPv6Bytes& address);
std::optional<IPv6Bytes> parseIPv6(std::string_view text);  // returns std::nullopt if this is not an IPv6 address

std::string ipv4Text(uint32_t address);
// Returns std::nullopt if this is not an IPv4 address. Leading zeros are ignored: 010 is 10, not octal.
std::optional<uint32_t> parseIPv4(std::string_view text);
// Writes the text and a terminating NUL. Returns the length of the text, or 0 if it does not fit.
int ip_to_dotted(uint32_t address, std::span<char> text);
uint32_t inetAddrOrZero(std::string_view text);  // in network byte order; 0 if this is not an IPv4 address

bool is_ipv6_unspecified(const IPv6Bytes& address);                            // true for :: and ::ffff:0.0.0.0
bool is_ipv6_text_unspecified(std::string_view text);                          // the same; false for "0.0.0.0"
bool ipv6_prefix_equal(const IPv6Bytes& a, const IPv6Bytes& b, size_t bytes);  // compares only the first `bytes` bytes
int ip6CommonPrefixLength(const IPv6Bytes& a, const IPv6Bytes& b);             // in bits

IPv6Bytes ipv4_to_mapped_ipv6(uint32_t address);
uint32_t mapped_ipv6_to_ipv4(const IPv6Bytes& address);  // in network byte order; only for a mapped address
bool isv4Mappedv6Address(const IPv6Bytes& address);
bool isv4Mappedv6AddressStr(std::string_view text);
// Returns false, and leaves `ipv4` unchanged, if the text is not a mapped address.
bool v4_mapped_string_to_v4(std::string_view text, std::string& ipv4);

// These print traces if enabled by setIPv6Debug(true).
void setIPv6Debug(bool on);
void print_ipv6_address(const char* message, const IPv6Bytes& address);
void print_ipv6_bytes(const char* label, const IPv6Bytes& address);  // prints each byte as a hexadecimal number
inline void print_ipv6_hex(const IPv6Bytes& address) {
    print_ipv6_bytes("", address);
}

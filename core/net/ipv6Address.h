// Converts IP addresses between numbers, bytes and texts.
//
// An IPv4 address is a number whose most significant byte is the first number of the address, unless a comment says
// otherwise. Inside an IPv6 address it stands as ::ffff:a.b.c.d: that is its "mapped" form.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

using IPv6Bytes = std::array<uint8_t, 16>;

std::string ipv6Text(const IPv6Bytes& address);
std::optional<IPv6Bytes> parseIPv6(std::string_view text);  // nothing: the text is not such an address

std::string ipv4Text(uint32_t address);
std::optional<uint32_t> parseIPv4(std::string_view text);  // nothing: it is not an address. 010 counts as 10
// Writes the text and a NUL, and returns the length of the text. 0: they do not fit.
int ip_to_dotted(uint32_t address, std::span<char> text);
uint32_t inetAddrOrZero(std::string_view text);  // in network byte order, as sockets need it. 0: not an address

bool is_ipv6_unspecified(const IPv6Bytes& address);    // ::, and also ::ffff:0.0.0.0
bool is_ipv6_text_unspecified(std::string_view text);  // false for "0.0.0.0": only IPv6 addresses count
bool ipv6_prefix_equal(const IPv6Bytes& a, const IPv6Bytes& b, size_t bytes);  // the first `bytes` bytes are the same
int ip6CommonPrefixLength(const IPv6Bytes& a, const IPv6Bytes& b);  // how many bits are the same at the start

IPv6Bytes ipv4_to_mapped_ipv6(uint32_t address);
uint32_t mapped_ipv6_to_ipv4(const IPv6Bytes& address);  // in network byte order. Only for a mapped address
bool isv4Mappedv6Address(const IPv6Bytes& address);
bool isv4Mappedv6AddressStr(std::string_view text);
// False: the text is not a mapped address, and `ipv4` stays as it is.
bool v4_mapped_string_to_v4(std::string_view text, std::string& ipv4);

// These print traces, but only after setIPv6Debug(true).
void setIPv6Debug(bool on);
void print_ipv6_address(const char* message, const IPv6Bytes& address);  // in the usual form, as ipv6Text()
void print_ipv6_bytes(const char* label, const IPv6Bytes& address);      // its 16 bytes as hexadecimal numbers
inline void print_ipv6_hex(const IPv6Bytes& address) {
    print_ipv6_bytes("", address);
}

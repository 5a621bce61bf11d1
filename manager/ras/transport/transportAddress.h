// Converts between CDSIPAddress and the addresses of messages and sockets. A converted CDSIPAddress is empty if the
// phone does not use the IP version of the address.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/net/ipAddress.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"
#include "platform/network/socketAddress.h"

struct AddressAndPort {
    CDSIPAddress address;  // also empty if the message has no IP address
    uint16_t port = 0;
};

AddressAndPort addressOf(const h225::TransportAddress& transport);
AddressAndPort addressOf(const nsd::TransportAddress& transport);
// An empty address becomes 0.0.0.0 or ::.
h225::TransportAddress transportAddress(const CDSIPAddress& address, uint16_t port);

// Returns std::nullopt if `address` was not set. The result is for an IPv6 socket, unless the phone uses only IPv4. A
// link-local address gets the scope of the phone's network interface.
std::optional<SocketAddress> socketAddressOf(const CDSIPAddress& address, uint16_t port);
CDSIPAddress addressOf(const SocketAddress& address);

CDSIPAddress addressOfIPv4(uint32_t address);  // in host byte order
// Also returns true for ::ffff:10.1.2.3, and for an empty address if the phone uses only IPv4.
bool isIPv4(const CDSIPAddress& address);
// Returns IPv4 addresses in the form "10.1.2.3", even if they are mapped to IPv6. Returns "0.0.0.0" for an empty
// address if isIPv4().
std::string plainText(const CDSIPAddress& address);

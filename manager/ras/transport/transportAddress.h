// Converts addresses between the phone's own form (CDSIPAddress) and those of messages and sockets. A CDSIPAddress
// is empty if the phone does not use that address's version of IP.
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

// None: `address` was not set. The result is for an IPv6 socket, unless the phone uses only IPv4. A link-local address
// is taken for one on the phone's interface.
std::optional<SocketAddress> socketAddressOf(const CDSIPAddress& address, uint16_t port);
CDSIPAddress addressOf(const SocketAddress& address);

// `address` has its first octet in the most significant byte.
CDSIPAddress addressOfIPv4(uint32_t address);
// True also for ::ffff:10.1.2.3, and for an empty address if the phone uses only IPv4.
bool isIPv4(const CDSIPAddress& address);
// A text such as "10.1.2.3" if isIPv4(). An empty address then gives "0.0.0.0".
std::string plainText(const CDSIPAddress& address);

// Converts addresses between the phone's own form (CDSIPAddress) and those of messages and sockets.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/net/ipAddress.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"
#include "platform/network/socketAddress.h"

struct AddressAndPort {
    CDSIPAddress address;  // empty: the phone does not use this version of IP, or it is no IP address
    uint16_t port = 0;
};

AddressAndPort addressOf(const h225::TransportAddress& transport);
AddressAndPort addressOf(const nsd::TransportAddress& transport);
h225::TransportAddress transportAddress(const CDSIPAddress& address, uint16_t port);  // empty: 0.0.0.0 or ::

// None: `address` was not set. A link-local address is taken for one on the phone's interface.
std::optional<SocketAddress> socketAddressOf(const CDSIPAddress& address, uint16_t port);
CDSIPAddress addressOf(const SocketAddress& address);

// `address` has its first octet in the most significant byte. The result is empty if the phone uses only IPv6.
CDSIPAddress addressOfIPv4(uint32_t address);
bool isIPv4(const CDSIPAddress& address);            // also if it is written as an IPv6 address
std::string plainText(const CDSIPAddress& address);  // such as "10.1.2.3", also if it is written as an IPv6 address

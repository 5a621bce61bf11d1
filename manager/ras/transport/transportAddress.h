// Addresses between the form that the phone keeps them in and those of messages and sockets.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/net/ipAddress.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"
#include "platform/network/socketAddress.h"

struct AddressAndPort {
    CDSIPAddress address;  // empty when it is of a family that the phone does not speak
    uint16_t port = 0;
};

AddressAndPort addressOf(const h225::TransportAddress& transport);
AddressAndPort addressOf(const nsd::TransportAddress& transport);
h225::TransportAddress transportAddress(const CDSIPAddress& address, uint16_t port);

// For a socket of the phone's own family. A link-local address is one of the phone's interface.
std::optional<SocketAddress> socketAddressOf(const CDSIPAddress& address, uint16_t port);
CDSIPAddress addressOf(const SocketAddress& address);

CDSIPAddress addressOfIPv4(uint32_t address);
bool isIPv4(const CDSIPAddress& address);
std::string plainText(const CDSIPAddress& address);  // IPv4 with dots alone, also when the phone speaks both

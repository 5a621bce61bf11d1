// Sockets for the server, and conversions between socket addresses and those in messages.
#pragma once

#include <optional>

#include "platform/files/descriptor.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/h245.h"
#include "platform/network/socketAddress.h"
#include "tools/callserver/words.h"

// The ports are fixed: the phones' settings must not name others.
constexpr uint16_t RAS_PORT = 1719, SIGNALLING_PORT = 1720, TLS_PORT = 1300;

std::string withPortText(const SocketAddress& address);  // "127.0.0.1:4000"

h225::TransportAddress h225Address(const SocketAddress& address);
h245::TransportAddress h245Address(const SocketAddress& address);
std::optional<SocketAddress> socketAddress(const h245::TransportAddress& address);  // none: neither IPv4 nor IPv6

// A non-blocking socket that is bound to this address. Empty when the address is taken, or none of this machine. type:
// SOCK_STREAM or SOCK_DGRAM.
Descriptor boundSocket(const SocketAddress& address, int type);

struct ReceivedDatagram {
    Octets octets;
    SocketAddress sender;
};
std::optional<ReceivedDatagram> readDatagram(const Descriptor& socket);  // none when there is nothing to read
void writeDatagram(const Descriptor& socket, std::span<const uint8_t> octets, const SocketAddress& receiver);

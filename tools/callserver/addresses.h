// The server's sockets, and conversions between socket addresses and the addresses in messages.
#pragma once

#include <optional>

#include "platform/files/descriptor.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/h245.h"
#include "platform/network/socketAddress.h"
#include "tools/callserver/words.h"

// Fixed: the phones' settings must not name other ports.
constexpr uint16_t RAS_PORT = 1719, SIGNALLING_PORT = 1720, TLS_PORT = 1300;

std::string withPortText(const SocketAddress& address);  // "127.0.0.1:4000"

h225::TransportAddress h225Address(const SocketAddress& address);
h245::TransportAddress h245Address(const SocketAddress& address);
// Returns std::nullopt if the address is neither IPv4 nor IPv6.
std::optional<SocketAddress> socketAddress(const h245::TransportAddress& address);

// Returns a non-blocking socket that is bound to this address, or an empty descriptor if the address is in use or not a
// local one. `type` is SOCK_STREAM or SOCK_DGRAM.
Descriptor boundSocket(const SocketAddress& address, int type);

struct ReceivedDatagram {
    Octets octets;
    SocketAddress sender;
};
std::optional<ReceivedDatagram> readDatagram(const Descriptor& socket);  // std::nullopt if none has arrived
void writeDatagram(const Descriptor& socket, std::span<const uint8_t> octets, const SocketAddress& receiver);

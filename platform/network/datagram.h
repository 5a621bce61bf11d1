// Sends and receives datagrams, on UDP or raw sockets (socket.h).
#pragma once

#include "platform/network/socket.h"
#include "platform/octets/octetReader.h"

// Return a socket, or an empty descriptor with errno on failure.
Descriptor openUdpSocket(const SocketAddress& local);  // bound to this address, or to any free port if the port is 0
// Receives datagrams to a multicast group. Other sockets can use the same group and port.
Descriptor openMulticastReceiver(const SocketAddress& group);

// Does not block. Returns false with errno if the datagram was not sent, for example because the send buffer is full.
bool sendDatagram(int socket, OctetView octets, const SocketAddress& to);

// Makes the kernel drop datagrams from all other hosts, so that a flood of them does not load the phone. The port of
// `host` is ignored. Datagrams that have already arrived are kept. Returns false with errno on failure.
bool receiveOnlyFrom(int socket, const SocketAddress& host);
// Returns how many datagrams the socket has dropped since it was opened, because of receiveOnlyFrom() or a full buffer.
uint32_t droppedDatagrams(int socket);

struct Datagram {
    OctetView octets;  // in the caller's buffer
    SocketAddress sender;
};
// Blocks until a datagram arrives. Drops datagrams that are longer than the buffer. Returns std::nullopt with errno:
// ETIMEDOUT at the deadline, ECANCELED if the calling task has been told to stop, or another error.
std::optional<Datagram> receiveDatagram(int socket, std::span<uint8_t> buffer, Deadline deadline);

// Sending and receiving single packets: UDP, multicast and raw.
#pragma once

#include "platform/network/socket.h"
#include "platform/octets/octetReader.h"

Descriptor openUdpSocket(const SocketAddress& local);  // bound; port 0 is any free one. Empty with errno on failure
// Bound to the group's address and port, and a member of it until it is closed. Others may listen to the same group.
Descriptor openMulticastReceiver(const SocketAddress& group);

// Never waits: a packet for which there is no room is lost, as it could be on its way. False with errno.
bool sendDatagram(int socket, OctetView octets, const SocketAddress& to);

// From then on the kernel drops what comes from another host than this one, so that a flood from elsewhere costs
// nothing.
bool receiveOnlyFrom(int socket, const SocketAddress& host);
uint32_t droppedDatagrams(int socket);  // those, and any for which there was no room

struct Datagram {
    OctetView octets;  // in the caller's buffer
    SocketAddress sender;
};
// None at the deadline (errno is ETIMEDOUT), when the task is asked to end (ECANCELED) and on an error. A packet that
// is longer than the buffer is dropped, never cut.
std::optional<Datagram> receiveDatagram(int socket, std::span<uint8_t> buffer, Deadline deadline);

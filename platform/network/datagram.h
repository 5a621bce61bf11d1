// Sends and receives single packets, by UDP sockets or by raw ones (socket.h).
#pragma once

#include "platform/network/socket.h"
#include "platform/octets/octetReader.h"

// Each answers a socket, or an empty descriptor with errno.
Descriptor openUdpSocket(const SocketAddress& local);  // bound to this address; with port 0, to any free port
// Receives what is sent to a multicast group. Other sockets may listen to the same group and port.
Descriptor openMulticastReceiver(const SocketAddress& group);

// Never waits. False with errno: the packet was not sent, for example because there was no room for it.
bool sendDatagram(int socket, OctetView octets, const SocketAddress& to);

// From now on the kernel drops packets from all other hosts, so that a flood of them costs the phone nothing. The port
// does not matter. Packets that have already arrived stay. False with errno: nothing has changed.
bool receiveOnlyFrom(int socket, const SocketAddress& host);
// How many packets the socket has lost since it was opened: by receiveOnlyFrom(), or because there was no room.
uint32_t droppedDatagrams(int socket);

struct Datagram {
    OctetView octets;  // lies in the caller's buffer
    SocketAddress sender;
};
// Waits for a packet. One that is longer than the buffer is dropped, and the wait goes on. None: errno is ETIMEDOUT at
// the deadline, ECANCELED when the calling task has been asked to end, or another error.
std::optional<Datagram> receiveDatagram(int socket, std::span<uint8_t> buffer, Deadline deadline);

// Sends and receives single packets: UDP, multicast and raw IP.
#pragma once

#include "platform/network/socket.h"
#include "platform/octets/octetReader.h"

// Each answers a socket, or an empty descriptor with errno.
Descriptor openUdpSocket(const SocketAddress& local);  // bound to this address; with port 0, to any free port
// Receives what is sent to a multicast group, until it is closed. Other sockets may listen to the same group and port.
Descriptor openMulticastReceiver(const SocketAddress& group);

// It never waits: when there is no room, the packet is lost, as it might also be on its way. False with errno.
bool sendDatagram(int socket, OctetView octets, const SocketAddress& to);

// From now on the kernel drops packets from any other host than this one. So a flood of them costs the phone nothing.
// The port does not matter. False with errno: the socket still receives from all hosts.
bool receiveOnlyFrom(int socket, const SocketAddress& host);
uint32_t droppedDatagrams(int socket);  // how many packets were dropped by this rule, or because there was no room

struct Datagram {
    OctetView octets;  // lies in the caller's buffer
    SocketAddress sender;
};
// None: errno is ETIMEDOUT at the deadline, ECANCELED when the calling task has been asked to end, or another error. A
// packet that is longer than the buffer is dropped.
std::optional<Datagram> receiveDatagram(int socket, std::span<uint8_t> buffer, Deadline deadline);

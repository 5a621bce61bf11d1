// Opens network sockets. All code of the phone uses these functions.
#pragma once

#include "platform/files/descriptor.h"
#include "platform/network/socketAddress.h"
#include "platform/tasks/descriptorWait.h"

// Return an empty descriptor with errno on failure. If host().bindsToInterface(), a socket can only use the loopback
// interface, or the interface in PHONE_IFACE.
Descriptor openSocket(int family, int type, int protocol = 0);
// Raw sockets need CAP_NET_RAW. Without it, prints once on the console that `purpose`, such as "RSVP", does not work.
Descriptor openRawSocket(int family, int protocol, const char* purpose);

// Returns 0, or -1 with errno. Binds to the simulatorAddress() of this phone, if there is one, in place of 0.0.0.0.
int bindSocket(int socket, const SocketAddress& address);

// Connects, and blocks until the deadline (ETIMEDOUT) or until the calling task is told to stop (ECANCELED). Returns 0,
// or -1 with errno. After the deadline, the kernel continues to connect: close the socket to give up, or call this
// again for the result. That call does not block, and fails with EALREADY while there is no result.
int connectSocket(int socket, const SocketAddress& address, Deadline deadline);

// Return false or std::nullopt with errno on failure.
bool setSocketOption(int socket, int level, int option, int value);
std::optional<SocketAddress> localAddressOf(int socket);
std::optional<SocketAddress> peerAddressOf(int socket);

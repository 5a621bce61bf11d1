// Opens network sockets. The whole phone opens them by these functions.
#pragma once

#include "platform/files/descriptor.h"
#include "platform/network/socketAddress.h"
#include "platform/tasks/descriptorWait.h"

// Each answers an empty descriptor with errno when it fails. If host().bindsToInterface(), a socket can only use the
// loopback interface, or the interface that PHONE_IFACE names.
Descriptor openSocket(int family, int type, int protocol = 0);
// Ordinary users have no right to a raw socket. The console then says once that `purpose`, such as "RSVP", does not
// work.
Descriptor openRawSocket(int family, int protocol, const char* purpose);

// 0, or -1 with errno. 0.0.0.0 stands for the simulatorAddress() of this phone, if there is one.
int bindSocket(int socket, const SocketAddress& address);

// Connects, and waits until the deadline (ETIMEDOUT) or until the calling task is asked to end (ECANCELED). 0, or -1
// with errno. After the deadline the system goes on connecting: close the socket to give up, or call this again for the
// result. That call does not wait: EALREADY means that there is no result yet.
int connectSocket(int socket, const SocketAddress& address, Deadline deadline);

// Each answers false or none with errno when it fails.
bool setSocketOption(int socket, int level, int option, int value);
std::optional<SocketAddress> localAddressOf(int socket);
std::optional<SocketAddress> peerAddressOf(int socket);

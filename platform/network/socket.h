// The only place where the phone's network sockets come from.
#pragma once

#include "platform/files/descriptor.h"
#include "platform/network/socketAddress.h"
#include "platform/tasks/descriptorWait.h"

// On a desk machine the socket reaches only the loopback interface, or the one that PHONE_IFACE names. Empty with errno
// on failure.
Descriptor openSocket(int family, int type, int protocol = 0);
// Needs a right that an ordinary user lacks; the console then says once what does not work: "RSVP", for example.
Descriptor openRawSocket(int family, int protocol, const char* purpose);

int bindSocket(int socket, const SocketAddress& address);  // 0, or -1 with errno

// A connection attempt that ends at the deadline and when the calling task is asked to end. 0, or -1 with errno.
int connectSocket(int socket, const SocketAddress& address, Deadline deadline);

bool setSocketOption(int socket, int level, int option, int value);
std::optional<SocketAddress> localAddressOf(int socket);
std::optional<SocketAddress> peerAddressOf(int socket);

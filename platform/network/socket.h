// The only place where the phone's network sockets come from.
#pragma once

#include "platform/files/descriptor.h"
#include "platform/network/socketAddress.h"

// On a desk machine the socket reaches only the loopback interface, or the one that PHONE_IFACE names. Empty with errno
// on failure.
Descriptor openSocket(int family, int type, int protocol = 0);
int bindSocket(int socket, const SocketAddress& address);  // 0, or -1 with errno

// A connection attempt that ends at the time-out and when the calling task is asked to end. 0, or -1 with errno.
int connectSocket(int socket, const SocketAddress& address, int ticks);

// How a task waits for a socket or any other descriptor: 1 ready, 0 out of time, -1 when the task is asked to end.
int waitReadable(int descriptor, int ticks);
int waitWritable(int descriptor, int ticks);

// UNIX sockets to and from other processes of the machine. Unlike with bind() and connect(), the folder of a path
// may be of any length.
#pragma once

#include <sys/types.h>

#include <string>

#include "platform/files/descriptor.h"

// `type` is SOCK_STREAM or SOCK_DGRAM. Each answers an empty descriptor with errno when it fails.
Descriptor connectLocalSocket(const std::string& path, int type);

// Opens a socket that is ready for accept() or recv(). It replaces an older socket at this path, even if a process
// still uses the older socket. Any other file there makes the call fail. Only users whom `mode` lets write can connect.
Descriptor openLocalServer(const std::string& path, int type, mode_t mode = 0600);

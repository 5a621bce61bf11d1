// Unix domain sockets for other processes on this machine. Unlike with bind() and connect(), the length of a path's
// folder is not limited.
#pragma once

#include <sys/types.h>

#include <string>

#include "platform/files/descriptor.h"

// `type` is SOCK_STREAM or SOCK_DGRAM. Both functions return an empty descriptor with errno on failure.
Descriptor connectLocalSocket(const std::string& path, int type);

// Opens a socket that is ready for accept() or recv(). It replaces an existing socket at this path, even if a process
// still uses the old socket. Fails if there is any other file. Only users with write permission in `mode` can connect.
Descriptor openLocalServer(const std::string& path, int type, mode_t mode = 0600);

// UNIX sockets to and from other processes of the machine. Unlike with bind() and connect(), the folder of a path
// may be of any length.
#pragma once

#include <sys/types.h>

#include <string>

#include "platform/files/descriptor.h"

// `type` is SOCK_STREAM or SOCK_DGRAM. Each answers an empty descriptor with errno when it fails.
Descriptor connectLocalSocket(const std::string& path, int type);

// Replaces a socket that is at this path already, even if a process still uses it. Any other file there makes the call
// fail. `mode`: the rights of the new socket's file. Only users who may write it can connect.
Descriptor openLocalServer(const std::string& path, int type, mode_t mode = 0600);

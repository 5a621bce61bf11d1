// UNIX sockets to and from other processes of the machine. A path may be longer than a socket address has room for, as
// below the root of a phone on somebody's desk.
#pragma once

#include <sys/types.h>

#include <string>

#include "platform/files/descriptor.h"

// Type: SOCK_STREAM or SOCK_DGRAM. Empty with errno on failure.
Descriptor connectLocalSocket(const std::string& path, int type);

// Replaces what an earlier process left at the path. Only users that the mode admits can connect.
Descriptor openLocalServer(const std::string& path, int type, mode_t mode = 0600);

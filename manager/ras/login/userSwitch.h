// Somebody takes the phone over from its user for a while.
#pragma once

#include <cstdint>

#include "core/messages/to/tunnel.h"

// For a task of the caller's own, under no lock: to log the user off takes up to six seconds. The server is an IPv4
// address with the first octet in the most significant byte; 0: the one in use.
void replaceUser(const Credentials& credentials, uint32_t server = 0);

// Gives it back. A phone that had no user then shows the login screen.
void returnToFormerUser();

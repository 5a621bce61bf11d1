// The task "tSubscribe". It tells the servers of SUBSCRIBELIST where the phone is, at each login and when a push asks
// for it.
#pragma once

#include <string>

#include "core/messages/messageKind.h"

// To "tSubscribe": tell a server again where the phone is. The text must be its entry in SUBSCRIBELIST, or empty for
// all servers.
inline constexpr MessageKind<std::string> SUBSCRIBE_AGAIN{1001};
// To "tSubscribe": tell no server any more, until the next login.
inline constexpr MessageKind<> USER_HAS_LEFT{1002};

int tSubscribe();

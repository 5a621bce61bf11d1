// The task "tSubscribe". At each login, and when a push requests it, it subscribes to the servers of SUBSCRIBELIST: it
// sends them the phone's address and extension, so that they can push to it.
#pragma once

#include <string>

#include "core/messages/messageKind.h"

// To "tSubscribe": subscribes again to the server that has this entry in SUBSCRIBELIST; to all servers if empty.
inline constexpr MessageKind<std::string> SUBSCRIBE_AGAIN{1001};
// To "tSubscribe": stops all subscriptions until the next login.
inline constexpr MessageKind<> CANCEL_SUBSCRIPTIONS{1002};

int tSubscribe();

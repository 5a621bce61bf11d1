// The task "tSubscribe". It tells the servers of SUBSCRIBELIST where the phone is, at each login and when a push asks
// for it.
#pragma once

#include <string>

#include "core/messages/messageKind.h"

// To "tSubscribe".
inline constexpr MessageKind<std::string> SUBSCRIBE_AGAIN{
    1001};  // tell this server of the list; empty: tell all of them
inline constexpr MessageKind<> USER_HAS_LEFT{1002};

int tSubscribe();

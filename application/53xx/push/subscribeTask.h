// The task "tSubscribe": it tells the servers of SUBSCRIBELIST where the phone is, at each login and when a push asks.
#pragma once

#include <string>

#include "core/messages/messageKind.h"

// To "tSubscribe".
inline constexpr MessageKind<std::string> SUBSCRIBE_AGAIN{1001};  // with that server of the list; empty: with all
inline constexpr MessageKind<> USER_HAS_LEFT{1002};

int tSubscribe();

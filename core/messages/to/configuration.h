// Messages to "tConfig".
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> RESTART_PHONE{mtCONTROL, stRESTART};  // "tPTunnel" hears of a restart by the same
inline constexpr MessageKind<> SAVE_SETTINGS{mtSTORE, stSAVESTORE};

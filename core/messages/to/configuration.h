// Messages to "tConfig".
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> RESTART_PHONE{mtCONTROL, stRESTART};  // "tPTunnel" gets it, too: it then only logs off
inline constexpr MessageKind<> SAVE_SETTINGS{mtSTORE, stSAVESTORE};  // writes the settings file

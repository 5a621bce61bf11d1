// Messages to "tConfig".
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Restarts the phone by ReBootIPT(). From there "tPTunnel" gets the same message, and logs off at the call server.
inline constexpr MessageKind<> RESTART_PHONE{mtCONTROL, stRESTART};
inline constexpr MessageKind<> SAVE_SETTINGS{mtSTORE, stSAVESTORE};  // writes the settings file

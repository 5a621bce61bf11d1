// Messages to "tConfig", which saves the settings and restarts the phone.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Restarts the phone. "tConfig" first sends the same message to "tPTunnel", which logs off from the call server.
inline constexpr MessageKind<> RESTART_PHONE{mtCONTROL, stRESTART};
inline constexpr MessageKind<> SAVE_SETTINGS{mtSTORE, stSAVESTORE};  // writes the settings file

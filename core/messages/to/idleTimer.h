// Messages to "tIDLETimer", which switches off the light of a phone that is not used, and starts the screen saver.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> PHONE_IN_USE{mtIDLETIMER, stRESTART};  // somebody has used it just now
inline constexpr MessageKind<> PHONE_BUSY{mtIDLETIMER, stPHONEBUSY};  // a call is active
inline constexpr MessageKind<> PHONE_IDLE{mtIDLETIMER, stPHONEIDLE};  // no call is active any more

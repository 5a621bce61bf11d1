// Messages to "tIDLETimer", which dims the display of a phone that is not used.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> PHONE_IN_USE{mtIDLETIMER, stRESTART};
inline constexpr MessageKind<> PHONE_BUSY{mtIDLETIMER, stPHONEBUSY};  // a call is active
inline constexpr MessageKind<> PHONE_IDLE{mtIDLETIMER, stPHONEIDLE};

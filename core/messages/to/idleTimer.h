// Messages to "tIDLETimer", which switches off the light of a phone that is not used, and starts the screen saver.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> PHONE_IN_USE{mtIDLETIMER, stRESTART};  // somebody has used it just now
inline constexpr MessageKind<> PHONE_BUSY{mtIDLETIMER, stPHONEBUSY};  // the user speaks in a call
inline constexpr MessageKind<> PHONE_IDLE{mtIDLETIMER, stPHONEIDLE};  // all calls have ended, also those on hold

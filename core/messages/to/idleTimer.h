// Messages to "tIDLETimer", which switches off the light of a phone that is not used, and starts the screen saver.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Ends the screen saver, and switches the light on. The time without use is counted from now on.
inline constexpr MessageKind<> PHONE_IN_USE{mtIDLETIMER, stRESTART};
// The user speaks in a call. Like PHONE_IN_USE, but no time without use is counted until PHONE_IDLE.
inline constexpr MessageKind<> PHONE_BUSY{mtIDLETIMER, stPHONEBUSY};
inline constexpr MessageKind<> PHONE_IDLE{mtIDLETIMER, stPHONEIDLE};  // all calls have ended, also those on hold

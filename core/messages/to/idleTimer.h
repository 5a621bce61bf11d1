// Messages to "tIDLETimer", which switches off the backlight of an idle phone, and starts the screen saver.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Ends the screen saver, switches on the backlight, and restarts the idle timeout.
inline constexpr MessageKind<> PHONE_IN_USE{mtIDLETIMER, stRESTART};
// The user is talking in a call. Like PHONE_IN_USE, but the idle timeout does not start until PHONE_IDLE.
inline constexpr MessageKind<> PHONE_BUSY{mtIDLETIMER, stPHONEBUSY};
inline constexpr MessageKind<> PHONE_IDLE{mtIDLETIMER, stPHONEIDLE};  // all calls have ended, also those on hold

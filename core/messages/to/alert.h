// Messages to "tAlert", which rings and plays short tones, but no click or error tone that the user has switched off.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> ALERT_CLICK{mtALERT, stCLICK};  // a key was pressed
// A key has no effect now, or the user should look at the display.
inline constexpr MessageKind<> ALERT_ERROR_TONE{mtALERT, stERRORTONE};
// What the user wanted is done or has begun. Also announces what a server pushes.
inline constexpr MessageKind<> ALERT_FEEDBACK{mtALERT, stFEEDBACK};

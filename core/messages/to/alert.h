// Messages to "tAlert", which rings and plays short tones, except clicks and error tones that the user has disabled.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> ALERT_CLICK{mtALERT, stCLICK};  // a key was pressed
// A key has no effect now, or the display needs the user's attention.
inline constexpr MessageKind<> ALERT_ERROR_TONE{mtALERT, stERRORTONE};
// The user's request has been carried out or has begun. Also announces what a server pushes.
inline constexpr MessageKind<> ALERT_FEEDBACK{mtALERT, stFEEDBACK};

// Messages to "tAlert", which rings and plays the short tones.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> ALERT_CLICK{mtALERT, stCLICK};           // a key was pressed
inline constexpr MessageKind<> ALERT_ERROR_TONE{mtALERT, stERRORTONE};  // the key has no effect now
inline constexpr MessageKind<> ALERT_FEEDBACK{mtALERT, stFEEDBACK};     // what the user wanted is done

// Messages to "tAlert", which rings and plays the short tones.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> ALERT_CLICK{mtALERT, stCLICK};
inline constexpr MessageKind<> ALERT_ERROR_TONE{mtALERT, stERRORTONE};
inline constexpr MessageKind<> ALERT_FEEDBACK{mtALERT, stFEEDBACK};

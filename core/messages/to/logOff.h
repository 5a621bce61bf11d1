// Messages to "tOptionLogOff".
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> LOG_OUT_NOW{mtRESTORE, stUSERLOGOFF};  // logs the user off; beginLogOut() sends it

// Messages to "tOptionLogOff", which logs the user off.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> LOG_OUT_NOW{mtRESTORE, stUSERLOGOFF};  // sent by beginLogOut()

// Messages to "tCraft", which sends them to itself. Messages from others are in core/messages/to/craft.h.
#pragma once

#include "core/messages/messageKind.h"

// A confirmed procedure begins its work. The message gives the display time to say so first.
inline constexpr MessageKind<> ACT_ON_CONFIRMATION{1001};
inline constexpr MessageKind<int> SELF_TEST_STEP{1002};  // the next step of the light test, from 0
inline constexpr MessageKind<> DISPLAY_TEST_IS_OVER{1003};

// Messages to "tCraft", which sends them to itself. Messages from others are in core/messages/to/craft.h.
#pragma once

#include "core/messages/messageKind.h"

// Starts the confirmed procedure CLEAR, after the display has been updated.
inline constexpr MessageKind<> ACT_ON_CONFIRMATION{1001};
inline constexpr MessageKind<int> SELF_TEST_STEP{1002};     // SelfTest switches on this group of lamps, from 0
inline constexpr MessageKind<> DISPLAY_TEST_IS_OVER{1003};  // SelfTest shows the result of the display test

// To "tCraft", from itself. Other messages stand in core/messages/to/craft.h.
#pragma once

#include "core/messages/messageKind.h"

inline constexpr MessageKind<> ACT_ON_CONFIRMATION{1001};  // once the screen says so
inline constexpr MessageKind<int> SELF_TEST_STEP{1002};    // of the lights, from 0
inline constexpr MessageKind<> DISPLAY_TEST_IS_OVER{1003};

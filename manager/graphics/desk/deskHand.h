// The hand of whoever uses the phone on a desk, by the window or by ./bench.
#pragma once

#include "core/keys/keyCodes.h"
#include "platform/board/board.h"

// Both answer false while nobody reads the keypad: the phone is still starting.
bool moveKey(KeyCode key, bool pressed);
bool moveHandset(HookState state);

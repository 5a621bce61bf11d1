// Presses the keys and lifts the handset of a phone that runs on a developer's computer. The phone's
// window and ./bench call these functions.
#pragma once

#include "core/keys/keyCodes.h"
#include "platform/board/board.h"

// False from either function: nothing reads the keypad, for example while the phone is starting.
bool moveKey(KeyCode key, bool pressed);  // pressed: the key goes down; otherwise it comes up
bool moveHandset(HookState state);

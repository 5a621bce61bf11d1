// Presses the keys and lifts the handset of a phone that runs on a developer's computer. The phone's
// window and ./bench call these functions.
#pragma once

#include "core/keys/keyCodes.h"
#include "platform/board/board.h"

// False: nothing reads the keypad, because the phone is still starting.
bool moveKey(KeyCode key, bool pressed);  // pressed: the key goes down; otherwise it comes up
bool moveHandset(HookState state);

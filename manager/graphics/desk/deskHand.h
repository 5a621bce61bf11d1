// Presses the keys of a phone that runs on a desk, and lifts its handset. The window and ./bench call these functions;
// the phone then reads its keypad as on the board.
#pragma once

#include "core/keys/keyCodes.h"
#include "platform/board/board.h"

// False: nothing reads the keypad, because the phone is still starting.
bool moveKey(KeyCode key, bool pressed);  // pressed: the key goes down; otherwise it comes up
bool moveHandset(HookState state);

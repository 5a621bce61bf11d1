// Presses the keys and moves the handset of a phone that runs on a PC. Used by the phone's window and by ./bench.
#pragma once

#include "core/keys/keyCodes.h"
#include "platform/board/board.h"

// Return false if nothing reads the keypad, for example during startup.
bool setKeyPressed(KeyCode key, bool pressed);  // presses or releases the key
bool moveHandset(HookState state);

// Converts between the key codes of the keypad and those of Linux.
#pragma once

#include <span>

#include "core/keys/keyCodes.h"

struct KeypadKey {
    KeyCode code;
    int number;        // the Linux key code (input-event-codes.h)
    const char* name;  // for ./bench, for example "5", "up" or "sk1"
};

std::span<const KeypadKey> keypadKeys();

int keyCodeOfLinuxKey(int number);  // returns a KeyCode, or 0 if no key has this number
int linuxKeyOf(int code);           // returns 0 if the keypad has no such key

// Translates between the keys of the keypad and the numbers that Linux gives to them.
#pragma once

#include <span>

#include "core/keys/keyCodes.h"

struct KeypadKey {
    KeyCode code;
    int number;        // of Linux (input-event-codes.h)
    const char* name;  // for ./bench, for example "5", "up" or "sk1"
};

std::span<const KeypadKey> keypadKeys();

int keyCodeOfLinuxKey(int number);  // a KeyCode. 0: no key has this number
int linuxKeyOf(int code);           // 0: the keypad has no such key

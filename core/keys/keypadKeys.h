// The keys of the phone's keypad: which number of the input device is which key.
#pragma once

#include <span>

#include "core/keys/keyCodes.h"

struct KeypadKey {
    KeyCode code;
    int number;        // of the input device
    const char* name;  // for tools: "5", "up", "sk1"
};

std::span<const KeypadKey> keypadKeys();

int keyCodeOfNumber(int number);  // 0 for a number without a key
int numberOfKeyCode(int code);    // 0 for a key that the keypad does not have

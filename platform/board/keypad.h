// The keypad as the machine gives it: keys by number, pressed or released.
//
// The device is "/dev/input/event0". On a desk it is a pipe below the phone's root, which takes the same records from
// whoever plays the hand of the user.
#pragma once

#include "platform/files/descriptor.h"

struct KeypadEvent {
    int number = 0;  // of linux/input-event-codes.h
    bool pressed = false;
};

class Keypad {
public:
    Keypad();  // opens the device; on a desk it makes the pipe
    explicit operator bool() const { return static_cast<bool>(m_device); }

    // Waits for the next key. False once the device is gone or the calling task has been asked to end.
    bool read(KeypadEvent& event);

private:
    Descriptor m_device;
};

// The hand of whoever uses the phone on a desk. False when nobody reads the keypad, or when it is full.
bool moveDeskKey(const KeypadEvent& event);

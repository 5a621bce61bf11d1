// The keypad: tells which key is pressed or released.
//
// It reads the device "/dev/input/event0". On a PC that is a pipe, into which ./bench and the phone's window
// write the same records.
#pragma once

#include "platform/files/descriptor.h"

struct KeypadEvent {
    int number = 0;  // as in linux/input-event-codes.h
    bool pressed = false;
};

class Keypad {
public:
    Keypad();  // opens the device; on a PC it makes the pipe
    explicit operator bool() const { return static_cast<bool>(m_device); }  // false: the device could not be opened

    // Waits for the next key. False: the device is gone, or the calling task has been asked to end.
    bool read(KeypadEvent& event);

private:
    Descriptor m_device;
};

// On a PC: presses or releases a key. False: the phone does not read its keypad.
bool simulateKey(const KeypadEvent& event);

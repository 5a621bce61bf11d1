// Reads the events of the keypad.
//
// The device is "/dev/input/event0". On a PC it is a named pipe, to which ./bench and the phone's window write the same
// events.
#pragma once

#include "platform/files/descriptor.h"

struct KeypadEvent {
    int number = 0;  // as in linux/input-event-codes.h
    bool pressed = false;
};

class Keypad {
public:
    Keypad();                                                               // on a PC, creates the pipe
    explicit operator bool() const { return static_cast<bool>(m_device); }  // false if the device could not be opened

    // Blocks until the next event. Returns false if the device has failed or the calling task has been told to stop.
    bool read(KeypadEvent& event);

private:
    Descriptor m_device;
};

// On a PC: presses or releases a key. Returns false if the phone is not reading its keypad.
bool simulateKey(const KeypadEvent& event);

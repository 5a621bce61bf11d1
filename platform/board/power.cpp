/*
 * Holds the state of the power supply, the switch and the USB port in independent atomics, which
 * the functions for a PC change and the phone's functions read.
 */
#include "platform/board/power.h"

#include <atomic>

namespace {
std::atomic<PowerSource> source{POWER_OF_CLASS_3};
std::atomic<bool> switchMoved{false};
std::atomic<bool> usbPower{true};
}  // namespace

int get_power_source() {
    return source;
}

char GpioPowerTypeDetect() {
    return source == POWER_OF_ADAPTER ? 'L' : 'P';
}

int GpioPoePowerClassDetect() {
    return source == POWER_OF_CLASS_1 ? 1 : source == POWER_OF_CLASS_2 ? 2 : 3;
}

bool Power_PoeSelectionHasChanged() {
    // Reads and clears the flag in one step, so that a move at the same moment is not lost.
    // Several moves between two calls count as one.
    return switchMoved.exchange(false);
}

int get_phone_power() {
    return 350;
}

int Usb_Port1_On() {
    usbPower = true;
    return 0;
}

int Usb_Port1_Off() {
    usbPower = false;
    return 0;
}

void plugPower(PowerSource plugged) {
    source = plugged;
}

void movePowerSwitch() {
    switchMoved = true;
}

bool usbPortHasPower() {
    return usbPower;
}

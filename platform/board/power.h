// The phone's power supply, the power that the phone itself needs, and the switch for the power of the USB port. Power
// is counted in units of 10 mW.
#pragma once

enum PowerSource : int {
    POWER_OF_CLASS_1 = 384,  // the classes are those of power over Ethernet
    POWER_OF_CLASS_2 = 649,
    POWER_OF_CLASS_3 = 1295,
    POWER_OF_ADAPTER = 1500,  // the phone has its own power adapter
};
int get_power_source();         // how much power the supply gives: a PowerSource
char GpioPowerTypeDetect();     // 'P': over Ethernet; 'L': from an adapter
int GpioPoePowerClassDetect();  // the class of power over Ethernet, 1 to 3; means nothing with an adapter
// True once after the user has moved the switch on the phone's back. The switch chooses how much power the phone asks
// for over Ethernet.
bool Power_PoeSelectionHasChanged();

int get_phone_power();  // how much power the phone needs at most, without button modules and USB devices

// Switch the power of the USB port. Each answers 0, or -1 when it fails.
int Usb_Port1_On();
int Usb_Port1_Off();

// --- On a PC ---
void plugPower(PowerSource source);  // in place of the former supply
void movePowerSwitch();              // the switch on the phone's back; only plugPower() changes the supply
bool usbPortHasPower();

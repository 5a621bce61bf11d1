// The phone's power supply, its power consumption, and the power of its USB port. Power is in units of 10 mW.
#pragma once

enum PowerSource : int {
    POWER_OF_CLASS_1 = 384,  // the classes of Power over Ethernet (PoE)
    POWER_OF_CLASS_2 = 649,
    POWER_OF_CLASS_3 = 1295,
    POWER_OF_ADAPTER = 1500,  // a power adapter
};
int get_power_source();         // a PowerSource, which is the power that the supply provides
char GpioPowerTypeDetect();     // 'P': PoE; 'L': a power adapter
int GpioPoePowerClassDetect();  // the PoE class, 1 to 3; meaningless with a power adapter
// Returns true once after the user has moved the switch on the phone's back, which selects how much power the phone
// requests over PoE.
bool Power_PoeSelectionHasChanged();

int get_phone_power();  // the phone's maximum power consumption, without button modules and USB devices

// Switch the power of the USB port. Return 0, or -1 on failure.
int Usb_Port1_On();
int Usb_Port1_Off();

// --- On a PC ---
void plugPower(PowerSource source);  // replaces the previous supply
void movePowerSwitch();              // the switch on the phone's back; only plugPower() changes the supply
bool usbPortHasPower();

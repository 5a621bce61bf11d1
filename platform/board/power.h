// Where the phone's power comes from, what the phone itself needs, and the switch of the USB port's power. Power is
// counted in units of 10 mW.
#pragma once

enum PowerSource : int {
    POWER_OF_CLASS_1 = 384,  // over Ethernet
    POWER_OF_CLASS_2 = 649,
    POWER_OF_CLASS_3 = 1295,
    POWER_OF_ADAPTER = 1500,
};
int get_power_source();               // what it gives: a PowerSource
char GpioPowerTypeDetect();           // 'P' over Ethernet, 'L' from the phone's own adapter
int GpioPoePowerClassDetect();        // 1 to 3
bool Power_PoeSelectionHasChanged();  // whether the switch on the back was moved since the last question

int get_phone_power();  // the most that the phone itself needs

// Each answers 0, or -1 when it has failed.
int Usb_Port1_On();
int Usb_Port1_Off();

// --- The hand of whoever uses the phone on a desk ---
void plugPower(PowerSource source);
void movePowerSwitch();
bool usbPortHasPower();

// Reads what the kernel knows about the device in the USB port.
#pragma once

#include <string>

struct UsbDevice {
    bool isDrive = false;
    std::string partition;     // of a drive, such as "sda1"; empty if the phone can read none
    int powerNeed = 0;         // in units of 10 mW; 380 if the device does not specify it
    std::string serialNumber;  // the first 48 characters; empty if the device has none
};
UsbDevice readUsbDevice(const std::string& devicePath);  // the kernel's path, as in UsbEvent::device

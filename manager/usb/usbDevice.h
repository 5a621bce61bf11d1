// Reads what the kernel knows about the device in the USB port.
#pragma once

#include <string>

struct UsbDevice {
    bool isDrive = false;
    std::string partition;     // of a drive, such as "sda1"; empty: there is none that the phone can read
    int powerNeed = 0;         // in units of 10 mW; 380 if the device names none
    std::string serialNumber;  // its first 48 characters; empty: the device has none
};
UsbDevice readUsbDevice(const std::string& devicePath);  // the kernel's path, which UsbEvent::device has

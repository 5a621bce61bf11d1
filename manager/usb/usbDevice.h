// Reads what the kernel knows about the device in the USB port.
#pragma once

#include <string>

struct UsbDevice {
    bool isDrive = false;
    std::string partition;  // of a drive, such as "sda1"; empty: there is none that the phone can read
    int powerNeed = 0;      // in units of 10 mW
    std::string serialNumber;
};
UsbDevice readUsbDevice(const std::string& devicePath);  // the kernel's path, which UsbEvent::device has

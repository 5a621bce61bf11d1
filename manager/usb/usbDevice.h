// What the kernel knows of the device in the USB port.
#pragma once

#include <string>

struct UsbDevice {
    bool isDrive = false;
    std::string partition;  // of a drive; empty: none that the phone can read
    int need = 0;           // of power, in 10 mW
    std::string serialNumber;
};
UsbDevice readUsbDevice(const std::string& devicePath);

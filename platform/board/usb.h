// The phone's USB port: tells what is plugged in and pulled out, and mounts a drive. On a PC the port has
// what plugUsbDrive and plugUsbMouse have plugged in; it stays there while the phone restarts.
#pragma once

#include <optional>
#include <string>

struct UsbEvent {
    enum Kind { ADDED, REMOVED, POWER_FAULT } kind;
    std::string device;  // the kernel's path of the device, for a drive that of its partition; empty for POWER_FAULT
};
// Returns the next event without waiting for it. Only a PC has events so far. The first call reports a device that is
// in the port already: make it before you wait for usbEventDescriptor(). Only one task at a time may call it.
std::optional<UsbEvent> nextUsbEvent();
int usbEventDescriptor();  // for waitAnyReadable: readable when there is a further event

// Makes the files of a drive visible in `folder`, a path of the phone, and creates the folder if need be. `partition`
// is a name below "/dev", such as "sda1". False: the drive cannot be read.
bool mountUsbDrive(const std::string& partition, const std::string& folder);
void unmountUsbDrive(const std::string& folder);  // works also when the drive has been pulled out already

// --- On a PC ---
// A folder of the machine plays the drive. False: there is something in the port already, or there is no such folder.
bool plugUsbDrive(const std::string& folder, const std::string& serial);
// A device that the phone cannot use. False: there is something in the port already.
bool plugUsbMouse(int milliampere);
bool unplugUsb();     // false: there is nothing in the port
void failUsbPower();  // the device draws too much current

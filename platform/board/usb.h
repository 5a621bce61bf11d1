// The board's USB host port: what comes and goes there, and how a drive is mounted. Without a board it is what a hand
// plugs in; that stays in while the phone restarts.
#pragma once

#include <optional>
#include <string>

struct UsbEvent {
    enum Kind { ADDED, REMOVED, POWER_FAULT } kind;
    std::string device;  // its path in the kernel, which names the port and, of a drive, the partition
};
// For one task; it does not wait. The first is what is in the port already.
std::optional<UsbEvent> nextUsbEvent();
int usbEventDescriptor();  // readable when there may be one

bool mountUsbDrive(const std::string& partition, const std::string& folder);
void unmountUsbDrive(const std::string& folder);  // also one that has been pulled

// The hand of whoever uses the phone on a desk. False: there is something in the port, or no such folder.
bool plugUsbDrive(const std::string& folder, const std::string& serial);
bool plugUsbMouse(int milliampere);
bool unplugUsb();  // false: there is nothing
void failUsbPower();

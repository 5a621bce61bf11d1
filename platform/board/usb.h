// The phone's USB port: reports which devices are connected and disconnected, and mounts drives. On a PC, plugUsbDrive
// and plugUsbMouse connect a device, which stays connected when the phone restarts.
#pragma once

#include <optional>
#include <string>

struct UsbEvent {
    enum Kind { ADDED, REMOVED, POWER_FAULT } kind;
    std::string device;  // the kernel's path of the device, or of the partition of a drive; empty for POWER_FAULT
};
// Returns the next event, or std::nullopt if there is none. Does not block. Only a PC has events so far. The first call
// reports a device that is already connected, so call this before waiting for usbEventDescriptor(). Only one task at a
// time may call this.
std::optional<UsbEvent> nextUsbEvent();
int usbEventDescriptor();  // readable while there is an event, for waitAnyReadable

// Mounts a drive on `folder`, a path on the phone, which is created if necessary. `partition` is a name in "/dev", such
// as "sda1". Returns false on failure.
bool mountUsbDrive(const std::string& partition, const std::string& folder);
void unmountUsbDrive(const std::string& folder);  // also works if the drive has already been disconnected

// --- On a PC ---
// Connects a drive with the files of a folder on this machine. Returns false if the port is in use or there is no such
// folder.
bool plugUsbDrive(const std::string& folder, const std::string& serial);
// Connects a device that the phone does not support. Returns false if the port is in use.
bool plugUsbMouse(int milliampere);
bool unplugUsb();     // returns false if no device is connected
void failUsbPower();  // reports that the device draws too much current

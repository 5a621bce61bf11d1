/*
 * Represents the single USB port by files and a queue of events. On a PC, the plug functions
 * create the files and then report an event, and unplugUsb() does the reverse. The phone takes
 * events with nextUsbEvent() and can then mount the drive. The folder DEVICE_FILES means that
 * something is plugged in, and the link PARTITION means that it is a drive.
 */
#include "platform/board/usb.h"

#include <filesystem>
#include <fstream>
#include <utility>

#include "platform/files/phonePath.h"
#include "platform/host/host.h"
#include "platform/programs/program.h"
#include "platform/tasks/descriptorWait.h"
#include "platform/tasks/taskLib.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* DEVICE_FILES = "/sys/bus/usb/devices/1-1";
constexpr const char* PARTITION = "/dev/sda1";  // on a PC, a link to the folder with the drive's files
constexpr const char* DRIVE = "/devices/usb1/1-1/1-1:1.0/block/sda/sda1";
constexpr const char* OTHER_DEVICE = "/devices/usb1/1-1/1-1:1.0";

// Created on first use, so it does not matter whether the phone or a plug function comes first.
int eventQueue() {
    static const int queue = msgQCreate(10);
    return queue;
}

void report(UsbEvent::Kind kind, const std::string& device = "") {
    msgQSend(eventQueue(), UsbEvent{kind, device}, NO_WAIT);
}

bool isPlugged() {
    std::error_code ignored;
    return fs::exists(phonePath(DEVICE_FILES), ignored);
}

bool isDrive() {
    std::error_code ignored;
    // Looks at the link itself, so the answer stays true even if the drive's folder has
    // disappeared.
    return fs::is_symlink(phonePath(PARTITION), ignored);
}

bool writeDeviceFiles(const std::string& interfaceClass, int milliampere, const std::string& serial) {
    const MachinePath device = phonePath(DEVICE_FILES);
    std::error_code error;
    fs::create_directories(device + "/1-1:1.0", error);
    const auto write = [&](const char* name, const std::string& text) {
        // Without the flush, the text could still be in the buffer, and good() would miss a failed
        // write.
        return (std::ofstream(device + name) << text << '\n' << std::flush).good();
    };
    return write("/1-1:1.0/bInterfaceClass", interfaceClass) &&
           write("/bMaxPower", std::to_string(milliampere) + "mA") && write("/serial", serial);
}

// Removes nothing but a link, so a real folder at this path keeps its files.
void removeLink(const MachinePath& path) {
    std::error_code ignored;
    if (fs::is_symlink(path, ignored))
        fs::remove(path, ignored);
}

}  // namespace

std::optional<UsbEvent> nextUsbEvent() {
    static bool hasCheckedPort = false;
    // On a PC, the files of a device may be left from before a restart, while the queue starts
    // empty. The first call therefore looks at the files. The exchange comes first, so that this
    // happens only once, whatever the other conditions give. The event does not pass through the
    // queue, so call this once before waiting for usbEventDescriptor().
    if (!std::exchange(hasCheckedPort, true) && !hostIsBoard() && isPlugged())
        return UsbEvent{UsbEvent::ADDED, isDrive() ? DRIVE : OTHER_DEVICE};
    std::any event;
    if (msgQReceive(eventQueue(), event, NO_WAIT) == -1)
        return std::nullopt;
    return std::any_cast<UsbEvent>(event);
}

int usbEventDescriptor() {
    return msgQDescriptor(eventQueue());
}

bool mountUsbDrive(const std::string& partition, const std::string& folder) {
    const MachinePath mountPoint = phonePath(folder);
    std::error_code error;
    if (hostIsBoard()) {
        fs::create_directories(mountPoint, error);
        return runProgram({"mount", "/dev/" + partition, mountPoint, "-t", "vfat", "-o", "rw,noatime"}) == 0;
    }
    fs::create_directories(fs::path(mountPoint).parent_path(), error);
    removeLink(mountPoint);
    // Links to the drive's folder itself, not to the link in "/dev". If that link is missing, the
    // target is empty and the new link cannot be created, so `error` is still set at the end.
    fs::create_directory_symlink(fs::read_symlink(phonePath("/dev/" + partition), error), mountPoint, error);
    return !error;
}

// Removes the folder only if it is empty: while the drive is mounted, it holds the user's files.
void unmountUsbDrive(const std::string& folder) {
    const MachinePath mountPoint = phonePath(folder);
    if (!hostIsBoard())
        return removeLink(mountPoint);
    std::error_code ignored;
    // With -l, the drive is detached from the folder at once, even while its files are open, so
    // the folder can be removed right away.
    if (runProgram({"umount", "-l", mountPoint}) == 0)
        fs::remove(mountPoint, ignored);
}

bool plugUsbDrive(const std::string& folder, const std::string& serial) {
    constexpr int MILLIAMPERE = 200;
    std::error_code error;
    if (isPlugged() || !fs::is_directory(folder, error))
        return false;
    fs::create_directories(phonePath("/dev"), error);
    removeLink(phonePath(PARTITION));
    // The link comes before the device files, so that isDrive() is already right when isPlugged()
    // becomes true. The event comes last, when the phone can find everything.
    fs::create_directory_symlink(folder, phonePath(PARTITION), error);
    if (error || !writeDeviceFiles("08", MILLIAMPERE, serial))
        return false;
    report(UsbEvent::ADDED, DRIVE);
    return true;
}

bool plugUsbMouse(int milliampere) {
    if (isPlugged() || !writeDeviceFiles("03", milliampere, "mouse"))
        return false;
    report(UsbEvent::ADDED, OTHER_DEVICE);
    return true;
}

// Removes the links immediately, even while the phone is reading from the drive.
bool unplugUsb() {
    if (!isPlugged())
        return false;
    // Must be read before the links are removed, since isDrive() would then return false for a
    // drive too.
    const bool wasDrive = isDrive();
    std::error_code ignored;
    fs::remove_all(phonePath(DEVICE_FILES), ignored);
    if (wasDrive) {
        removeLink(phonePath("/run/mnt/h323_usb"));
        removeLink(phonePath(PARTITION));
    }
    report(UsbEvent::REMOVED, wasDrive ? DRIVE : OTHER_DEVICE);
    return true;
}

void failUsbPower() {
    // Names no device and leaves the files alone, so the device still counts as plugged in.
    report(UsbEvent::POWER_FAULT);
}

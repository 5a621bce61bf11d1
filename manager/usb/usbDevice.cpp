#include "manager/usb/usbDevice.h"

#include <cstdlib>
#include <fstream>

#include "platform/files/phonePath.h"

namespace {

constexpr int MASS_STORAGE = 8;
constexpr size_t SERIAL_CHARACTERS = 48;  // fixed: the keys of encrypted passwords are derived from these

// Reads one of the attributes that the kernel provides for the device, each in a file. Returns an empty string if there
// is no such file.
std::string readAttribute(int port, const std::string& name) {
    const std::string device = std::to_string(port) + "-1";
    std::ifstream file(phonePath("/sys/bus/usb/devices/" + device + "/" + name));
    std::string line;
    std::getline(file, line);
    return line;
}

int portOf(const std::string& devicePath) {
    for (const int port : {1, 2})
        if (devicePath.find("usb" + std::to_string(port)) != devicePath.npos)
            return port;
    return 0;
}

int powerNeedOf(const std::string& milliampere) {
    constexpr int IF_UNKNOWN = 380;
    const int powerNeed = std::atoi(milliampere.c_str()) * 5 / 7;
    return powerNeed > 0 ? powerNeed : IF_UNKNOWN;
}

}  // namespace

UsbDevice readUsbDevice(const std::string& devicePath) {
    const int port = portOf(devicePath);
    const std::string interface = std::to_string(port) + "-1:1.0/";
    UsbDevice device{.isDrive = std::atoi(readAttribute(port, interface + "bInterfaceClass").c_str()) == MASS_STORAGE,
                     .powerNeed = powerNeedOf(readAttribute(port, "bMaxPower")),
                     .serialNumber = readAttribute(port, "serial").substr(0, SERIAL_CHARACTERS)};
    for (const char* partition : {"sda1", "sdb1"})
        if (device.partition.empty() && devicePath.find(partition) != devicePath.npos)
            device.partition = partition;
    return device;
}

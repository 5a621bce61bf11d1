#include "manager/graphics/simulator/usbCommand.h"

#include <cstdlib>

#include "core/product/modelType.h"
#include "platform/board/usb.h"

namespace {

SimulatorReply reply(bool done, const char* error) {
    return done ? SimulatorReply{true} : refused(error);
}

SimulatorReply plugIn(std::span<const std::string> words) {
    constexpr const char* DEFAULT_SERIAL_NUMBER = "0123456789ab";
    const std::string serialNumber = words.size() > 1 ? words[1] : DEFAULT_SERIAL_NUMBER;
    return words[0] == "mouse"
               ? reply(plugUsbMouse(words.size() > 1 ? std::atoi(words[1].c_str()) : 100), "The port is not free.")
               : reply(plugUsbDrive(words[0], serialNumber), "The port is not free, or there is no such folder.");
}

}  // namespace

SimulatorReply serveUsb(std::span<const std::string> words) {
    if (!usbHostPortFlag)
        return refused("This model has no USB port.");
    if (words.size() >= 2 && words.size() <= 3 && words[0] == "in")
        return plugIn(words.subspan(1));
    if (words.size() == 1 && words[0] == "out")
        return reply(unplugUsb(), "There is nothing in the port.");
    if (words.size() == 1 && words[0] == "fault") {
        failUsbPower();
        return {true, ""};
    }
    return refused("A folder or a \"mouse\" is plugged \"in\" or pulled \"out\"; \"fault\" is one of its power.");
}

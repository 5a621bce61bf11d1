#include "platform/board/keypad.h"

#include <fcntl.h>
#include <linux/input.h>
#include <sys/stat.h>

#include <cerrno>
#include <filesystem>

#include "platform/files/phonePath.h"
#include "platform/host/host.h"
#include "platform/network/socket.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int RELEASED = 0;
constexpr int PRESSED = 1;  // 2 is autorepeat, which is ignored

MachinePath devicePath() {
    return phonePath("/dev/input/event0");
}

bool isPipe(int descriptor) {
    struct stat status {};
    return fstat(descriptor, &status) == 0 && S_ISFIFO(status.st_mode);
}

// On a PC, a named pipe replaces the device, so that the phone does not read the machine's own keyboard.
Descriptor openPipe(int mode) {
    Descriptor pipe(open(devicePath().c_str(), mode | O_NONBLOCK | O_CLOEXEC));
    return pipe && isPipe(pipe.get()) ? std::move(pipe) : Descriptor();
}

Descriptor openDevice() {
    const std::string path = devicePath();
    if (hostIsBoard())
        return Descriptor(open(path.c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC));
    if (!phoneHasOwnRoot())
        return {};
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    std::filesystem::remove(path, error);  // it may hold events from before a restart
    mkfifo(path.c_str(), S_IRUSR | S_IWUSR);
    return openPipe(O_RDWR);  // with O_RDONLY, read() would return 0 while there is no writer
}

}  // namespace

Keypad::Keypad() : m_device(openDevice()) {}

bool Keypad::read(KeypadEvent& event) {
    for (;;) {
        input_event record{};
        const ssize_t length = ::read(m_device.get(), &record, sizeof record);
        if (length == sizeof record) {
            if (record.type != EV_KEY || (record.value != RELEASED && record.value != PRESSED))
                continue;
            event = {record.code, record.value == PRESSED};
            return true;
        }
        if (length >= 0 || (errno != EAGAIN && errno != EINTR) || waitReadable(m_device.get(), WAIT_FOREVER) != 1)
            return false;
    }
}

bool simulateKey(const KeypadEvent& event) {
    const Descriptor pipe = openPipe(O_WRONLY);
    input_event record{};
    record.type = EV_KEY;
    record.code = static_cast<uint16_t>(event.number);
    record.value = event.pressed ? PRESSED : RELEASED;
    return pipe && write(pipe.get(), &record, sizeof record) == sizeof record;
}

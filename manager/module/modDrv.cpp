#include "manager/module/modDrv.h"

#include <termios.h>

#include <cerrno>
#include <cstring>

#include "bsp/dspg/src/debugAccess.h"
#include "core/log/eventLog.h"
#include "core/product/modelType.h"
#include "platform/board/modulePort.h"
#include "platform/tasks/descriptorWait.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int PHONE_SENDS = 1, MODULE_SENDS = 0, WANTS_TO_SEND = 0;
constexpr auto GRANT_TIMEOUT = 500ms;  // how long a module may use the line

size_t expectedLength(const std::vector<uint8_t>& frame) {
    constexpr size_t HEAD = 3, LENGTH = 2;
    return frame.size() < HEAD ? HEAD + 1 : HEAD + frame[LENGTH];
}

}  // namespace

bool CModDrv::open() {
    int serialMode = SERIAL_FOR_MODULES;
    getSerialMode(serialMode);
    if (!supportsModules())
        return false;
    if (serialMode != SERIAL_FOR_MODULES) {
        logNotice("The line of the button modules serves developers: there will be no modules");
        return false;
    }
    m_line = openModulePort();
    if (!m_line)
        logFailure("No button modules: their line cannot be opened: %s", std::strerror(errno));
    BM_SetGrant(PHONE_SENDS);
    return static_cast<bool>(m_line);
}

int CModDrv::descriptor() const {
    return m_line ? BM_RequestDescriptor() : -1;
}

std::optional<std::vector<uint8_t>> CModDrv::receive() {
    constexpr auto TIME_TO_SETTLE = 10ms;
    if (BM_GetRequest() != WANTS_TO_SEND)
        return std::nullopt;
    taskDelay(TIME_TO_SETTLE);
    if (BM_GetRequest() != WANTS_TO_SEND)
        return std::nullopt;
    tcflush(m_line.get(), TCIFLUSH);
    BM_SetGrant(MODULE_SENDS);
    std::vector<uint8_t> frame = readFrame();
    BM_SetGrant(PHONE_SENDS);
    if (frame.size() != expectedLength(frame))
        return std::nullopt;
    return frame;
}

// A module that is unplugged while it has the line never releases it.
std::vector<uint8_t> CModDrv::readFrame() {
    const Deadline end = GRANT_TIMEOUT;
    while (BM_GetRequest() == WANTS_TO_SEND && waitReadable(BM_RequestDescriptor(), end) == 1) {
    }
    std::vector<uint8_t> received;
    while (received.size() < expectedLength(received) && waitReadable(m_line.get(), end) == 1) {
        uint8_t octets[256];
        const ssize_t length = read(m_line.get(), octets, sizeof octets);
        if (length <= 0)
            break;
        received.insert(received.end(), octets, octets + length);
    }
    return received;
}

void CModDrv::send(const std::vector<uint8_t>& frame) {
    if (!m_line)
        return;
    tcdrain(m_line.get());
    if (write(m_line.get(), frame.data(), frame.size()) != static_cast<ssize_t>(frame.size()))
        logWarning("The line of the button modules takes nothing: %s", std::strerror(errno));
}

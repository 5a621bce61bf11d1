#include "manager/maint/productionTest/productionTest.h"

#include <algorithm>
#include <cerrno>
#include <cstring>

#include "bsp/dspg/src/debugAccess.h"
#include "core/log/eventLog.h"
#include "manager/data/setting.h"
#include "manager/maint/productionTest/stationCommands.h"
#include "platform/console/console.h"
#include "platform/network/datagram.h"
#include "platform/network/tcpStream.h"
#include "platform/octets/octetWriter.h"
#include "platform/tasks/descriptorWait.h"
#include "platform/tasks/taskLib.h"

using namespace std::chrono_literals;

namespace {

constexpr uint16_t PORT = 2171;

SocketAddress everyAddress() {
    return SocketAddress::any(AF_INET, PORT);
}

int noSocket() {
    logFailure("PTI: no socket for the test station: %s", std::strerror(errno));
    return -1;
}

// --- UDP: a request is a tag of two octets, which the reply repeats, and the command ---

class DatagramStation {
public:
    std::optional<std::string> answer(std::string_view command) {
        if (command.starts_with('D')) {
            m_screen.emplace();
            m_nextBlock = 0;
            return m_screen->info() + '\0';
        }
        if (command.starts_with('d'))
            return nextBlock();
        const auto text = executeStationCommand(command);
        return text ? std::optional(*text + '\0') : std::nullopt;
    }

private:
    // Repeats the last block, so that a station that has lost the reply can ask again.
    std::string nextBlock() {
        if (!m_screen)
            m_screen.emplace();
        const int block = m_nextBlock;
        m_nextBlock = std::min(block + 1, m_screen->blockCount() - 1);
        return '\0' + m_screen->block(block) + '\0';
    }

    std::optional<Screenshot> m_screen;  // as it was at the last "D"
    int m_nextBlock = 0;
};

int tPstInf() {
    constexpr size_t MAX_REQUEST_LENGTH = 1502, TAG = 2;
    const Descriptor socket = openUdpSocket(everyAddress());
    if (!socket)
        return noSocket();
    DatagramStation station;
    std::vector<uint8_t> buffer(MAX_REQUEST_LENGTH);
    while (!taskStopRequested()) {
        const auto request = receiveDatagram(socket.get(), buffer, WAIT_FOREVER);
        if (!request || request->octets.size() <= TAG)
            continue;
        std::string_view command = textOf(request->octets.subspan(TAG));
        command = command.substr(0, command.find('\0'));
        if (const auto answer = station.answer(command))
            sendDatagram(socket.get(), OctetWriter().append(request->octets.first(TAG)).text(*answer).view(),
                         request->sender);
    }
    return 0;
}

// --- TCP: each message is preceded by its length, 32-bit little-endian ---

constexpr auto TIMEOUT = 5s;

std::optional<std::string> readRequest(Stream& station) {
    constexpr size_t MAX_LENGTH = 1499;
    uint8_t header[4];
    if (station.receiveExactly(header, TIMEOUT).status != StreamStatus::done)
        return std::nullopt;
    const size_t length = OctetReader(header).littleEndian(sizeof header);
    if (length > MAX_LENGTH)
        return std::nullopt;
    std::vector<uint8_t> body(length);
    if (station.receiveExactly(body, TIMEOUT).status != StreamStatus::done)
        return std::nullopt;
    const std::string_view text = textOf(body);
    return std::string(text.substr(0, text.find('\0')));
}

std::optional<std::string> answerOverTcp(std::string_view command) {
    if (command.starts_with('d'))
        return Screenshot().allBlocks();
    auto text = command.starts_with('D')   ? std::optional(Screenshot().info())
                : command.starts_with('1') ? executeSettingCommand(command)
                                           : executeStationCommand(command);
    return text ? std::optional(*text + '\0') : std::nullopt;
}

// Serves one station at a time. Returns if the station is silent and another one connects.
void serveStation(Stream& station, int listener) {
    for (;;) {
        const int wait = waitReadable(station.descriptor(), TIMEOUT);
        if (wait == -1 || (wait == 0 && waitReadable(listener, NO_WAIT) != 0))
            return;
        if (wait == 0)
            continue;
        const auto request = readRequest(station);
        if (!request)
            return;
        const auto answer = answerOverTcp(*request);
        if (answer && station.sendAll(OctetWriter().littleEndian(answer->size(), 4).text(*answer).view(), TIMEOUT) !=
                          StreamStatus::done)
            return;
    }
}

int taskPstTCPInf() {
    const Descriptor listener = listenTcp(everyAddress());
    if (!listener)
        return noSocket();
    while (!taskStopRequested())
        if (Descriptor connected = acceptTcp(listener.get(), WAIT_FOREVER)) {
            TcpStream station(std::move(connected));
            serveStation(station, listener.get());
        }
    return 0;
}

}  // namespace

void ptiInit() {
    if (!getPtiState())
        return;
    if (stationModelCode() == 0)
        return printLine("\n\nPTI::Invalid Phone Model from Eeprom");
    const bool overTcp = setting<eDATA_PTI_MODE>() == 1;
    if (taskSpawn(overTcp ? "taskPstTCPInf" : "tPstInf", 150, 0, 0, overTcp ? taskPstTCPInf : tPstInf) != -1)
        printLine("ptiInit :: Mode [%s]", overTcp ? "TCP" : "UDP");
}

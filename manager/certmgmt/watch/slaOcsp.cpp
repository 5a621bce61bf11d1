/*
 * Init() opens a local socket and starts a task that serves one client at a time: it reads a
 * four-byte request, checks the chain file and sends a four-byte verdict.
 */
#include "manager/certmgmt/watch/slaOcsp.h"

#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "manager/certmgmt/revocation.h"
#include "manager/data/setting.h"
#include "platform/console/console.h"
#include "platform/files/phonePath.h"
#include "platform/network/localSocket.h"
#include "platform/network/tcpStream.h"
#include "platform/tasks/taskLib.h"

namespace {

using Number = std::array<uint8_t, 4>;
// The remaining bytes are zero, so {1} is the number 1 with its lowest byte first.
constexpr Number CHECK{1}, PASSED{2}, FAILED{3};
constexpr int PRIORITY = 200;
constexpr auto TIMEOUT = 5s, REQUEST_INTERVAL = 2s;

void serve(TcpStream client) {
    Number request{};
    // A late, short or different request gets no reply.
    if (client.receiveExactly(request, Deadline::in(TIMEOUT)).status != StreamStatus::done || request != CHECK)
        return printLine("SlaOcsp recv unknown data");
    client.sendAll(CheckForOCSP("/tmp/slaServer.crt") == OCSP_ACCEPTED ? PASSED : FAILED, Deadline::in(TIMEOUT));
}

int tSlaOcspRecv(const Descriptor& listener) {
    while (Descriptor client = acceptTcp(listener.get(), Deadline::never())) {
        serve(TcpStream(std::move(client)));
        // Spaces out the checks; further clients wait meanwhile.
        taskDelay(REQUEST_INTERVAL);
    }
    return 0;
}

}  // namespace

bool SlaOcsp::Init() {
    constexpr char SOCKET[] = "/usr/sbin/slaSocket";
    if (setting<eDATA_OCSP_ENABLED>() == 0)
        return true;
    mkdirParents(SOCKET);
    // Shared with the task's function, because the socket must stay open after Init() has
    // returned.
    const auto listener = std::make_shared<Descriptor>(openLocalServer(phonePath(SOCKET), SOCK_STREAM));
    if (*listener && taskSpawn("tSlaOcspRecv", PRIORITY, 0, 0, [listener] { return tSlaOcspRecv(*listener); }) != -1)
        return true;
    logFailure("SLA recv task - Failed to launch task.");
    return false;
}

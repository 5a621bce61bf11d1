/*
 * Turns log entries into syslog lines and sends them as UDP datagrams through one socket, which is
 * opened when first needed and then kept. send() asks address() and threshold() anew for each
 * entry, so a changed setting takes effect with the next one.
 */
#include "manager/maint/logServer.h"

#include <sys/socket.h>

#include <cerrno>

#include "core/log/logTime.h"
#include "core/net/ipMode.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/maint/syslogLine.h"
#include "platform/console/console.h"
#include "platform/network/socket.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr uint16_t SYSLOG_PORT = 514;
constexpr auto OPEN_DELAY = 2400ms;  // the network may just be coming up

std::string ownAddress() {
    return settingAsText(stackConfiguredTo == IP_MODE_IPV4 ? eDATA_IPADD : eDATA_IPADDV6STR);
}

}  // namespace

// Prefers the server in use. If there is none, the first list entry with a nonzero address is
// taken; positions start at 1.
uint32_t LogServer::address() {
    const CServerList& servers = setting<eDATA_LOGSRVR>();
    uint32_t address = servers.getInUse();
    for (int position = 1; address == 0 && position <= servers.count(); ++position)
        if (const CServerList::Entry server = servers.getNth(position))
            address = server->ip;
    return address;
}

int LogServer::threshold() {
    const int level = setting<eDATA_NVLOGSTAT>();
    return level != 0 && address() != 0 ? level : 0;
}

void LogServer::send(const ErrorEntry& entry) {
    const uint32_t serverAddress = address();
    // An entry that is not sent also resets the socket, so the next one that is sent goes through
    // open() and its delay again.
    if (serverAddress == 0 || entry.level >= threshold()) {
        m_socket = {};
        return;
    }
    if (!m_socket && !open())
        return;
    const std::string extension = setting<eDATA_NVPHONEXT>();
    const std::string line = syslogLine(entry, formatDisplayTime(), ownAddress(), extension);
    // MSG_DONTWAIT keeps a full send buffer from blocking the caller; the line is then lost.
    const SocketAddress server = SocketAddress::ofIPv4(serverAddress, SYSLOG_PORT);
    ::sendto(m_socket.get(), line.data(), line.size(), MSG_DONTWAIT, server.data(), server.size());
}

bool LogServer::open() {
    taskDelay(OPEN_DELAY);
    m_socket = openSocket(AF_INET, SOCK_DGRAM);
    if (!m_socket) {
        printLine("createSyslogSocket: create local ras socket failed. rc = %d", errno);
        return false;
    }
    const int bytes = 1;  // replies are never read
    // A failure here is only printed, since the socket can still send.
    if (setsockopt(m_socket.get(), SOL_SOCKET, SO_RCVBUF, &bytes, sizeof bytes) != 0)
        printLine("createSyslogSocket:  Error setting socket recv buffer size to %d.  errno=0x%x", bytes, errno);
    printLine("Socket created");
    return true;
}

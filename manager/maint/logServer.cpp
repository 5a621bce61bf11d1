#include "manager/maint/logServer.h"

#include <sys/socket.h>

#include <cerrno>
#include <cstdio>

#include "core/log/logTime.h"
#include "core/net/ipMode.h"
#include "manager/data/CDataMgr.h"
#include "manager/data/CServerList.h"
#include "manager/maint/syslogLine.h"
#include "platform/network/socket.h"
#include "platform/taskLib.h"

namespace {

constexpr uint16_t SYSLOG_PORT = 514;

std::string serverAddress() {
    const CServerList* servers = CDataMgr::getInstance()->getValue_serverList(eDATA_LOGSRVR);
    return servers && servers->getInUse() != 0 ? servers->getInUseAddrText() : "";
}

std::string ownAddress() {
    return CDataMgr::getInstance()->getValue_str(stackConfiguredTo == IP_MODE_IPV4 ? eDATA_IPADD : eDATA_IPADDV6STR);
}

}  // namespace

void LogServer::send(const ErrorEntry& entry) {
    CDataMgr& settings = *CDataMgr::getInstance();
    const auto server = SocketAddress::of(serverAddress(), SYSLOG_PORT);
    if (!server || entry.level >= settings.getValue_ushort(eDATA_NVLOGSTAT)) {
        m_socket = {};
        return;
    }
    if (!m_socket && !open())
        return;
    const std::string line =
        syslogLine(entry, formatDisplayTime(), ownAddress(), settings.getValue_str(eDATA_NVPHONEXT));
    ::sendto(m_socket.get(), line.data(), line.size(), MSG_DONTWAIT, server->data(), server->size());
}

bool LogServer::open() {
    taskDelay(240);  // the network may just be coming up
    m_socket = openSocket(AF_INET, SOCK_DGRAM);
    if (m_socket)
        std::printf("Socket created");
    else
        std::printf("createSyslogSocket: create local ras socket failed. rc = %d", errno);
    return static_cast<bool>(m_socket);
}

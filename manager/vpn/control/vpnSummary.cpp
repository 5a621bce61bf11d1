#include "manager/vpn/control/vpnSummary.h"

#include <unistd.h>

#include <cstdio>

#include "core/net/ipv6Address.h"
#include "manager/data/setting.h"
#include "manager/maint/logServer.h"
#include "manager/vpn/control/vpnTunnel.h"
#include "platform/network/datagram.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int PRIORITY = 173;  // in syslog: a notice of the facility "local use 5"

std::string summary(int failovers) {
    constexpr int HUNDREDTHS_PER_MINUTE = 6000;
    const long freeKilobytes = ::sysconf(_SC_AVPHYS_PAGES) * (::sysconf(_SC_PAGESIZE) / 1024);
    char text[256];
    std::snprintf(text, sizeof text, "%-15s Connected (%05u Mins:%02d Failovers) through %15s, Free mem %05ld KB",
                  GetVPNConfig().user.c_str(), tickGet() / HUNDREDTHS_PER_MINUTE, failovers,
                  ipv4Text(VpnTunnel::instance().gateway()).c_str(), freeKilobytes);
    return ipsec_format_stats(ipsec_get_stats(), text + std::string(", IPsec stats "));
}

std::string withSender(const std::string& text) {
    std::string extension = setting<eDATA_NVPHONEXT>();
    if (!extension.empty())
        extension.resize(std::max<size_t>(extension.size(), 10), ' ');
    return "<" + std::to_string(PRIORITY) + ">" + (extension.empty() ? "" : extension + " ") + text;
}

}  // namespace

void VpnSummary::sendIfDue(int failovers) {
    constexpr auto INTERVAL = 20min;
    constexpr uint16_t SYSLOG_PORT = 514;
    const uint32_t server = LogServer::address();
    if (!m_due.passed() || server == 0)
        return;
    const Descriptor socket = openUdpSocket(SocketAddress::ofIPv4(setting<eDATA_IPADD>()));
    if (socket && sendDatagram(socket.get(), octetsOf(withSender(summary(failovers))),
                               SocketAddress::ofIPv4(server, SYSLOG_PORT)))
        m_due = Deadline::in(INTERVAL);
}

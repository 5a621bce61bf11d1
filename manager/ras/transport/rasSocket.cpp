#include "manager/ras/transport/rasSocket.h"

#include <cerrno>
#include <cstring>

#include "core/log/eventLog.h"
#include "core/log/rateLimitedLog.h"
#include "core/net/socketQoS.h"
#include "manager/data/setting.h"
#include "manager/ras/transport/transportAddress.h"
#include "platform/network/datagram.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int DSCP_SHIFT = 2;

// In a VPN, binds to the phone's address in the tunnel, since replies to any other address would be lost.
SocketAddress ownAddress(uint16_t port) {
    if (stackConfiguredTo != IP_MODE_IPV4)
        return SocketAddress::any(AF_INET6, port);
    return SocketAddress::ofIPv4(setting<eDATA_VPNACTIVE>() ? setting<eDATA_IPADD>() : 0, port);
}

}  // namespace

bool CRASSocket::open(uint16_t port) {
    const SocketAddress own = ownAddress(port);
    if (m_socket && own == m_own)
        return true;
    Descriptor opened = openUdpSocket(own);
    if (!opened)
        return false;
    m_socket = std::make_shared<const Descriptor>(std::move(opened));
    m_own = own;
    SetTOS();
    m_onNewDescriptor();
    return true;
}

bool CRASSocket::send(std::span<const uint8_t> message, const CDSIPAddress& server, uint16_t port) {
    const std::optional<SocketAddress> to = socketAddressOf(server, port);
    if (m_socket && to && sendDatagram(m_socket->get(), message, *to))
        return true;
    static RateLimitedLog log;
    log.warn("CRASSocket:Send to %s failed: %s", server.c_str(), std::strerror(errno));
    return false;
}

void CRASSocket::SetTOS() {
    if (m_socket && setSocketQoS(m_socket->get(), setting<eDATA_L2QSIG>(), setting<eDATA_DSCPSIG>() << DSCP_SHIFT) != 0)
        logWarning("SetTOS: Error setting QOS/TOS socket parameters.");
}

std::optional<CRASSocket::Received> CRASSocket::Receive(std::span<uint8_t> buffer) const {
    const std::optional<Datagram> datagram =
        m_socket ? receiveDatagram(m_socket->get(), buffer, NO_WAIT) : std::nullopt;
    if (!datagram)
        return std::nullopt;
    return Received{addressOf(datagram->sender), datagram->sender.port(), datagram->octets};
}

#include "manager/vpn/ike/transport/ikeSockets.h"

#include <netinet/in.h>

#include <algorithm>

#include "manager/vpn/log/vpnLog.h"
#include "platform/network/datagram.h"
#include "platform/octets/octetWriter.h"

namespace {

// Receives the test packets of the tunnel. If the port were closed, the phone would respond to them with ICMP errors.
constexpr uint16_t LOOP_TEST_PORT = 1645;
// The non-ESP marker: on port 4500, an IKE message follows four zeros, where an ESP packet has its SPI.
constexpr size_t MARKER_OCTETS = 4;

std::vector<uint16_t> portsOf(IkePorts ports) {
    switch (ports) {
        case IkePorts::only500:
            return {IKE_PORT, LOOP_TEST_PORT};
        case IkePorts::from2070Without4500:
            return {2070, IKE_PORT, LOOP_TEST_PORT};
        case IkePorts::from500:
            return {IKE_PORT, NAT_PORT, LOOP_TEST_PORT};
        case IkePorts::from2070:
            break;
    }
    return {2070, IKE_PORT, NAT_PORT, LOOP_TEST_PORT};
}

}  // namespace

IkeSockets::IkeSockets(Scheduler& scheduler, IkePorts ports, uint32_t localAddress)
    : m_ports(ports), m_localAddress(localAddress), m_tcp(scheduler, localAddress) {
    for (const uint16_t port : portsOf(ports)) {
        Descriptor socket = openUdpSocket(SocketAddress::ofIPv4(localAddress, port));
        if (!socket) {
            vpnWarning("could not open port %d", port);
            continue;
        }
        setSocketOption(socket.get(), IPPROTO_IP, IP_MTU_DISCOVER, IP_PMTUDISC_DONT);
        m_listeners.push_back({port, std::move(socket)});
    }
}

std::vector<int> IkeSockets::descriptors() const {
    std::vector<int> all{m_tcp.descriptor()};
    for (const Listener& listener : m_listeners)
        all.push_back(listener.socket.get());
    return all;
}

void IkeSockets::receive(const Receiver& receiver) {
    for (const Listener& listener : m_listeners)
        receiveFrom(listener, receiver);
    m_tcp.receive(receiver);
}

void IkeSockets::receiveFrom(const Listener& listener, const Receiver& receiver) {
    constexpr int MAX_BATCH = 32;  // so that a flood of messages does not delay the timers
    std::array<uint8_t, MAX_ISAKMP_MESSAGE_LENGTH> buffer;
    for (int count = 0; count < MAX_BATCH; count++) {
        const auto datagram = receiveDatagram(listener.socket.get(), buffer, NO_WAIT);
        if (!datagram)
            return;
        OctetReader in(datagram->octets);
        if (listener.port == LOOP_TEST_PORT || (listener.port == NAT_PORT && in.number(MARKER_OCTETS) != 0))
            continue;
        const IkePath path{.localAddress = m_localAddress,
                           .localPort = listener.port,
                           .gateway = static_cast<uint32_t>(OctetReader(datagram->sender.addressOctets()).u32()),
                           .remotePort = datagram->sender.port()};
        receiver(path, in.rest());
    }
}

void IkeSockets::send(const IkePath& path, OctetView message) {
    if (path.overTcp) {
        m_tcp.send(path, message);
        return;
    }
    const auto listener = std::ranges::find(m_listeners, path.localPort, &Listener::port);
    if (listener == m_listeners.end()) {
        vpnError("invalid socket");
        return;
    }
    OctetWriter out;
    if (path.localPort == NAT_PORT && message.size() >= ISAKMP_HEADER_OCTETS)
        out.zeros(MARKER_OCTETS);
    out.append(message);
    const SocketAddress gateway = SocketAddress::ofIPv4(path.gateway, path.remotePort);
    // After a change of the phone's address, the last deletes are sent from the new one. The gateway can then assign
    // the same address inside the tunnel again.
    if (!sendDatagram(listener->socket.get(), out.view(), gateway) &&
        !sendDatagram(openUdpSocket(SocketAddress::ofIPv4(INADDR_ANY)).get(), out.view(), gateway))
        vpnWarning("ikudp_output, udp send failed(%d)", errno);
}

NatOffers IkeSockets::natOffers() const {
    return {.toPort4500 = std::ranges::find(m_listeners, NAT_PORT, &Listener::port) != m_listeners.end(),
            .onSamePort = m_ports != IkePorts::only500};
}

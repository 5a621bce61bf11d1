/*
 * Keeps the phone's addresses and ports for one attempt to register. setLocalAddresses() clears
 * the NAT address and the listening port of the previous attempt, and the functions for messages
 * prefer these two once they are set again.
 */
#include "manager/ras/transport/localAddresses.h"

#include "manager/data/setting.h"
#include "manager/ras/registration/rasDependencies.h"
#include "manager/ras/transport/transportAddress.h"

void LocalAddresses::nextLocalRasPort() {
    // Goes round from 49300 to 49309: after 49309, (9 + 1) % 10 is 0, which gives 49300 again.
    m_rasPort = FIRST_RAS_PORT + (m_rasPort - FIRST_RAS_PORT + 1) % RAS_PORT_COUNT;
}

bool LocalAddresses::openRasPort(RasPort& port) {
    // The port advances only after a failure, so rasPort() is the open port on success. After ten
    // failures it is back at the first one tried.
    for (int tried = 0; tried < RAS_PORT_COUNT; tried++, nextLocalRasPort())
        if (port.open(m_rasPort))
            return true;
    return false;
}

void LocalAddresses::setLocalAddresses(uint16_t signallingPort) {
    readAddresses();
    m_natAddress.reset();
    m_signallingPort = signallingPort;
    m_listeningPort.reset();
}

void LocalAddresses::readAddresses() {
    m_ipv4 = addressOfIPv4(setting<eDATA_IPADD>());
    m_ipv6 = CDSIPAddress();
    // A missing or unreadable setting gives the all-zero address.
    m_ipv6.setIP6Address(parseIPv6(setting<eDATA_IPADDV6STR>()).value_or(IPv6Bytes{}));
}

const CDSIPAddress& LocalAddresses::ownAddressFor(const CDSIPAddress& server) const {
    return isIPv4(server) ? m_ipv4 : m_ipv6;
}

h225::TransportAddress LocalAddresses::rasAddress(const CDSIPAddress& server) const {
    return transportAddress(m_natAddress.value_or(ownAddressFor(server)), m_rasPort);
}

std::vector<h225::TransportAddress> LocalAddresses::callSignalAddresses(bool bothFamilies) const {
    const uint16_t port = m_listeningPort.value_or(m_signallingPort);
    std::vector<h225::TransportAddress> addresses;
    if (stackConfiguredTo == IP_MODE_IPV6 || (stackConfiguredTo == IP_MODE_DUAL && bothFamilies))
        addresses.push_back(transportAddress(m_ipv6, port));
    if (stackConfiguredTo != IP_MODE_IPV6)
        addresses.push_back(transportAddress(m_ipv4, port));
    return addresses;
}

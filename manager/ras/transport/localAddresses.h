// The addresses and ports under which the phone offers itself to its call server.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "core/net/ipAddress.h"
#include "platform/h323/messages/h225.h"

class RasPort;

class LocalAddresses {
public:
    static constexpr uint16_t FIRST_RAS_PORT = 49300;
    static constexpr uint16_t RAS_PORTS = 10;

    // Every attempt to register speaks from a port of its own, so that late answers to the one before get lost.
    void nextLocalRasPort();
    bool openRasPort(RasPort& port);  // the present one or the first free one after it; false when all are taken
    uint16_t rasPort() const { return m_rasPort; }

    // Before a discovery: takes the phone's addresses from the settings, and forgets what a server has said of them.
    void setLocalAddresses(uint16_t signallingPort);
    void readAddresses();
    void chooseTTSLocalPort(uint16_t port) { m_listeningPort = port; }
    void setNatAddress(const CDSIPAddress& address) { m_natAddress = address; }

    const CDSIPAddress& toward(const CDSIPAddress& server) const;  // of the server's family
    uint32_t ipv4() const { return m_ipv4.GetIPv4(); }
    uint16_t signallingPort() const { return m_signallingPort; }

    h225::TransportAddress rasAddress(const CDSIPAddress& server) const;
    // When the phone speaks both families, IPv6 and IPv4, or IPv4 alone.
    std::vector<h225::TransportAddress> callSignalAddresses(bool bothFamilies) const;

private:
    CDSIPAddress m_ipv4;
    CDSIPAddress m_ipv6;
    std::optional<CDSIPAddress> m_natAddress;
    uint16_t m_rasPort = FIRST_RAS_PORT;
    uint16_t m_signallingPort = 0;
    std::optional<uint16_t> m_listeningPort;
};

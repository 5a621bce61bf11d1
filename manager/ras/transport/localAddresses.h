// The phone's own addresses and ports, as it tells them to its call server.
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

    // Chooses the next RAS port. Usually each attempt to register has another one, so that late answers to the last
    // attempt get lost.
    void nextLocalRasPort();
    bool openRasPort(RasPort& port);  // the present one, or the next one that is free; false when none can be opened
    uint16_t rasPort() const { return m_rasPort; }

    // To be called before a discovery. Reads the phone's addresses from the settings, and forgets what setNatAddress()
    // and chooseTTSLocalPort() have set.
    void setLocalAddresses(uint16_t signallingPort);
    void readAddresses();                                                        // only reads the addresses
    void chooseTTSLocalPort(uint16_t port) { m_listeningPort = port; }           // to which the server connects
    void setNatAddress(const CDSIPAddress& address) { m_natAddress = address; }  // at which the server sees the phone

    const CDSIPAddress& ownAddressFor(const CDSIPAddress& server) const;  // IPv4 or IPv6, as the server's
    uint32_t ipv4() const { return m_ipv4.GetIPv4(); }                    // its first octet is the most significant
    uint16_t signallingPort() const { return m_signallingPort; }          // from which the phone opens the connection

    // --- For messages ---
    // Where this server can reach the phone: at the address of setNatAddress(), or else at ownAddressFor(server).
    h225::TransportAddress rasAddress(const CDSIPAddress& server) const;
    // The phone's end of the signalling connection, with the port of chooseTTSLocalPort() or else signallingPort(). The
    // addresses are the phone's own, even behind a NAT. Unless `bothFamilies` is true, a phone that speaks IPv4 and
    // IPv6 names only its IPv4 address.
    std::vector<h225::TransportAddress> callSignalAddresses(bool bothFamilies) const;

private:
    CDSIPAddress m_ipv4;
    CDSIPAddress m_ipv6;
    std::optional<CDSIPAddress> m_natAddress;
    uint16_t m_rasPort = FIRST_RAS_PORT;
    uint16_t m_signallingPort = 0;
    std::optional<uint16_t> m_listeningPort;
};

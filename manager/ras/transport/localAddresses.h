// The phone's own addresses and ports, as sent to its call server.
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
    static constexpr uint16_t RAS_PORT_COUNT = 10;

    // Selects the next RAS port. Usually each attempt to register uses another one, so that late replies to the
    // previous attempt are lost.
    void nextLocalRasPort();
    // Opens the current port, or the next one that is free. Returns false if none can be opened.
    bool openRasPort(RasPort& port);
    uint16_t rasPort() const { return m_rasPort; }

    // Call before a discovery. Reads the phone's addresses from the settings, and resets what setNatAddress() and
    // chooseTTSLocalPort() have set.
    void setLocalAddresses(uint16_t signallingPort);
    void readAddresses();                                                        // only reads the addresses
    void chooseTTSLocalPort(uint16_t port) { m_listeningPort = port; }           // to which the server connects
    void setNatAddress(const CDSIPAddress& address) { m_natAddress = address; }  // the phone's address outside the NAT

    const CDSIPAddress& ownAddressFor(const CDSIPAddress& server) const;  // of the server's address family
    uint32_t ipv4() const { return m_ipv4.GetIPv4(); }                    // in host byte order
    uint16_t signallingPort() const { return m_signallingPort; }          // from which the phone opens the connection

    // --- For messages ---
    // Returns the address of setNatAddress() or, if not set, ownAddressFor(server).
    h225::TransportAddress rasAddress(const CDSIPAddress& server) const;
    // Returns the phone's end of the signalling connection, with the port of chooseTTSLocalPort() or, if not set,
    // signallingPort(). The addresses are the phone's own, even behind a NAT. Unless `bothFamilies` is set, a
    // dual-stack phone returns only its IPv4 address.
    std::vector<h225::TransportAddress> callSignalAddresses(bool bothFamilies) const;

private:
    CDSIPAddress m_ipv4;
    CDSIPAddress m_ipv6;
    std::optional<CDSIPAddress> m_natAddress;
    uint16_t m_rasPort = FIRST_RAS_PORT;
    uint16_t m_signallingPort = 0;
    std::optional<uint16_t> m_listeningPort;
};

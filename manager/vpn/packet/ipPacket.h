// Reads and changes the header of an IPv4 packet in its buffer. Addresses are in host byte order.
#pragma once

#include <optional>

#include "platform/octets/octetReader.h"

enum IpProtocol : uint8_t {
    PROTOCOL_ICMP = 1,
    PROTOCOL_IPV4 = 4,  // a packet within a packet
    PROTOCOL_TCP = 6,
    PROTOCOL_UDP = 17,
    PROTOCOL_RSVP = 46,
    PROTOCOL_ESP = 50,
    PROTOCOL_AH = 51,
    PROTOCOL_COMPRESSION = 108,
};

void writeNumber(std::span<uint8_t> field, uint32_t value);  // fills `field`, in network byte order

class IpPacket {
public:
    // Returns the packet at the start of these octets, without any data after it, or std::nullopt if there is no
    // complete IPv4 packet.
    static std::optional<IpPacket> of(std::span<uint8_t> octets);

    uint8_t protocol() const { return m_octets[9]; }
    uint8_t tos() const { return m_octets[1]; }  // the "type of service": the packet's priority for routers
    uint32_t source() const { return number(12, 4); }
    uint32_t destination() const { return number(16, 4); }
    size_t size() const { return m_octets.size(); }
    OctetView payload() const { return m_octets.subspan(m_headerOctets); }

    // 0 if the packet has no ports: it is neither TCP nor UDP, not the first fragment, or too short.
    uint16_t sourcePort() const { return hasPorts() ? number(m_headerOctets, 2) : 0; }
    uint16_t destinationPort() const { return hasPorts() ? number(m_headerOctets + 2, 2) : 0; }
    OctetView udpContent() const;  // after the UDP header; empty without ports or for other protocols

    // These also correct the checksums of IP, TCP and UDP.
    void setSource(uint32_t address) { setAddress(12, address); }
    void setDestination(uint32_t address) { setAddress(16, address); }

private:
    IpPacket(std::span<uint8_t> octets, size_t headerOctets) : m_octets(octets), m_headerOctets(headerOctets) {}

    uint32_t number(size_t offset, size_t octets) const;
    bool isLaterFragment() const { return number(6, 2) & 0x1fff; }
    bool hasPorts() const;
    void setAddress(size_t offset, uint32_t address);
    void adjustChecksum(size_t offset, uint32_t previous, uint32_t current);

    std::span<uint8_t> m_octets;
    size_t m_headerOctets;
};

// Fields of the IP header that is put around another packet.
struct OuterFields {
    uint8_t tos = 0;  // as IpPacket::tos
    uint8_t protocol = 0;
    uint32_t source = 0;
    uint32_t destination = 0;
    uint16_t identification = 0;
};
constexpr size_t IP_HEADER = 20;
// Fills the first IP_HEADER octets of `packet`, which must be the complete new packet: the header contains its length.
void writeIpHeader(std::span<uint8_t> packet, const OuterFields& fields);

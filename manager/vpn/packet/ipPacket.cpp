#include "manager/vpn/packet/ipPacket.h"

#include "platform/octets/internetChecksum.h"

namespace {

constexpr size_t UDP_HEADER = 8;
constexpr size_t TCP_CHECKSUM = 16, UDP_CHECKSUM = 6;  // their offsets

}  // namespace

void writeNumber(std::span<uint8_t> field, uint32_t value) {
    for (size_t octet = field.size(); octet-- > 0; value >>= 8)
        field[octet] = static_cast<uint8_t>(value);
}

std::optional<IpPacket> IpPacket::of(std::span<uint8_t> octets) {
    if (octets.size() < IP_HEADER || octets[0] >> 4 != 4)
        return std::nullopt;
    const size_t headerOctets = (octets[0] & 15) * 4, length = octets[2] << 8 | octets[3];
    if (headerOctets < IP_HEADER || length < headerOctets || length > octets.size())
        return std::nullopt;
    return IpPacket(octets.first(length), headerOctets);
}

uint32_t IpPacket::number(size_t offset, size_t octets) const {
    return static_cast<uint32_t>(OctetReader(m_octets.subspan(offset, octets)).number(octets));
}

bool IpPacket::hasPorts() const {
    return (protocol() == PROTOCOL_TCP || protocol() == PROTOCOL_UDP) && !isLaterFragment() &&
           payload().size() >= UDP_HEADER;
}

OctetView IpPacket::udpContent() const {
    return protocol() == PROTOCOL_UDP && hasPorts() ? payload().subspan(UDP_HEADER) : OctetView();
}

void IpPacket::setAddress(size_t offset, uint32_t address) {
    const uint32_t previous = number(offset, 4);
    writeNumber(m_octets.subspan(offset, 4), address);
    adjustChecksum(10, previous, address);
    if (!hasPorts())
        return;
    const size_t checksum = m_headerOctets + (protocol() == PROTOCOL_TCP ? TCP_CHECKSUM : UDP_CHECKSUM);
    const bool isMissing = protocol() == PROTOCOL_UDP && number(checksum, 2) == 0;
    if (!isMissing && checksum + 2 <= m_octets.size())
        adjustChecksum(checksum, previous, address);
}

// Updates a checksum after a change of one number, without reading the whole packet (RFC 1624).
void IpPacket::adjustChecksum(size_t offset, uint32_t previous, uint32_t current) {
    uint32_t sum =
        (~number(offset, 2) & 0xffff) + (~previous >> 16) + (~previous & 0xffff) + (current >> 16) + (current & 0xffff);
    while (sum > 0xffff)
        sum = (sum & 0xffff) + (sum >> 16);
    writeNumber(m_octets.subspan(offset, 2), ~sum);
}

void writeIpHeader(std::span<uint8_t> packet, const OuterFields& fields) {
    constexpr uint8_t VERSION_AND_LENGTH = 0x45, TIME_TO_LIVE = 128;
    const std::span<uint8_t> header = packet.first(IP_HEADER);
    std::ranges::fill(header, 0);
    header[0] = VERSION_AND_LENGTH;
    header[1] = fields.tos;
    writeNumber(header.subspan(2, 2), static_cast<uint32_t>(packet.size()));
    writeNumber(header.subspan(4, 2), fields.identification);
    header[8] = TIME_TO_LIVE;
    header[9] = fields.protocol;
    writeNumber(header.subspan(12, 4), fields.source);
    writeNumber(header.subspan(16, 4), fields.destination);
    writeNumber(header.subspan(10, 2), internetChecksum(header));
}

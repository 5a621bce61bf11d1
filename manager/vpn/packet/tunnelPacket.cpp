/*
 * Wraps a packet of the phone in layers for the gateway, and unwraps received ones in the reverse
 * order. Going out, the packet is compressed, sealed with ESP, sealed with AH, put in UDP and
 * given the outer IP header; the agreed pair decides which of the first four steps apply. The
 * variable protocol tells what the buffer holds at the moment, and passes from step to step.
 */
#include "manager/vpn/packet/tunnelPacket.h"

#include "manager/vpn/packet/compression.h"
#include "manager/vpn/packet/ipPacket.h"

namespace {

constexpr uint16_t PORT_IKE = 500, PORT_IKE_AND_ESP = 4500, PORT_IKE_ALTERNATIVE = 2070, PORT_ESP_ONLY = 2746;
constexpr size_t UDP_HEADER = 8;
// Zeros before an ESP packet, except on the ports 4500 and 2746. On port 4500, the IKE messages have a marker instead.
constexpr size_t MARKER = 8;

bool hasMarker(uint16_t port) {
    return port != PORT_IKE_AND_ESP && port != PORT_ESP_ONLY;
}

uint16_t nextIdentification() {
    static std::atomic<uint16_t> last{0};
    return ++last;
}

void wrapInUdp(PacketBuffer& packet, uint8_t& protocol, const IpsecSaPair& pair) {
    // Adds 8 octets for port 4500, but 16 for port 500, where the marker follows the UDP header.
    const std::span<uint8_t> header = packet.addFront(UDP_HEADER + (hasMarker(pair.remotePort) ? MARKER : 0));
    // The checksum stays 0, which means in IPv4 that there is none.
    std::ranges::fill(header, 0);
    writeNumber(header.first(2), pair.localPort);
    writeNumber(header.subspan(2, 2), pair.remotePort);
    // addFront() has already enlarged the packet, so this length includes the UDP header, as it
    // must.
    writeNumber(header.subspan(4, 2), static_cast<uint32_t>(packet.size()));
    protocol = PROTOCOL_UDP;
}

std::optional<IpsecCounter> checkInner(PacketBuffer& packet, uint8_t protocol) {
    const auto inner = IpPacket::of(packet.octets());
    if (protocol != PROTOCOL_IPV4 || !inner)
        return IpsecCounter::badInnerHeader;
    packet.dropBack(packet.size() - inner->size());
    return std::nullopt;
}

}  // namespace

IpsecKind ipsecKindOf(const IpPacket& packet) {
    constexpr size_t MIN_LENGTH = MARKER;
    constexpr uint32_t LAST_RESERVED_SPI = 255;
    if (packet.protocol() == PROTOCOL_ESP || packet.protocol() == PROTOCOL_AH)
        return IpsecKind::bare;
    const OctetView content = packet.udpContent();
    // Ensures that the reads of 4 or 8 octets below have enough data. A NAT keepalive of one octet
    // ends here.
    if (content.size() < MIN_LENGTH)
        return IpsecKind::none;
    OctetReader reader(content);
    bool isEsp = false;
    switch (packet.destinationPort()) {
        case PORT_IKE_AND_ESP:
        case PORT_ESP_ONLY:
            // IKE has four zeros here in place of an SPI, and 1 to 255 are reserved, so ESP begins
            // at 256.
            isEsp = reader.u32() > LAST_RESERVED_SPI;
            break;
        case PORT_IKE:
        case PORT_IKE_ALTERNATIVE:
            // An IKE message begins with the cookie of its initiator, which is not zero, so eight
            // zeros are the marker before ESP.
            isEsp = reader.u64() == 0;
            break;
        default:
            break;
    }
    return isEsp ? IpsecKind::inUdp : IpsecKind::none;
}

std::optional<IpsecCounter> ipsec_output(PacketBuffer& packet, SaPair& pair, const TunnelNetwork& network,
                                         TosPolicy tos) {
    OuterFields outer{
        .source = network.localEndpoint, .destination = pair.agreed.gateway, .identification = nextIdentification()};
    // Must be read first, since compression and encryption change the inner header.
    if (tos == TosPolicy::copied)
        outer.tos = packet.view()[1];
    uint8_t protocol = PROTOCOL_IPV4;
    if (SaInUse* sa = pair.sender(IpsecProtocol::compression))
        compress(packet, protocol, *sa);
    if (SaInUse* sa = pair.sender(IpsecProtocol::esp); sa && !sealEsp(packet, protocol, *sa))
        return IpsecCounter::noSa;
    // The hash of AH also covers fields of the outer IP header, so they are passed before that
    // header is written.
    if (SaInUse* sa = pair.sender(IpsecProtocol::ah); sa && !sealAh(packet, protocol, outer, *sa))
        return IpsecCounter::noSa;
    if (pair.agreed.encapsulation != IpsecEncapsulation::none)
        wrapInUdp(packet, protocol, pair.agreed);
    outer.protocol = protocol;
    packet.addFront(IP_HEADER);
    writeIpHeader(packet.octets(), outer);
    return std::nullopt;
}

std::optional<IpsecCounter> ipsec_input(PacketBuffer& packet, SaDatabase& sas) {
    const auto outer = IpPacket::of(packet.octets());
    const IpsecKind kind = outer ? ipsecKindOf(*outer) : IpsecKind::none;
    if (kind == IpsecKind::none)
        return IpsecCounter::badHeader;
    const uint32_t gateway = outer->source();
    uint8_t protocol = kind == IpsecKind::inUdp ? uint8_t{PROTOCOL_ESP} : outer->protocol();
    const size_t ipHeader = outer->size() - outer->payload().size();
    const size_t udpHeader =
        kind == IpsecKind::bare ? 0 : UDP_HEADER + (hasMarker(outer->destinationPort()) ? MARKER : 0);
    // Removes what follows the IP packet, such as the padding of a short Ethernet frame.
    packet.dropBack(packet.size() - outer->size());

    const bool isAh = protocol == PROTOCOL_AH;
    const IpsecProtocol first = isAh ? IpsecProtocol::ah : IpsecProtocol::esp;
    OctetReader header(packet.view().subspan(ipHeader + udpHeader));
    // ESP begins with the SPI, but in AH four other octets precede it.
    header.skip(isAh ? 4 : 0);
    const auto pair = sas.receiverOf(gateway, first, header.u32());
    if (header.failed() || !pair)
        return IpsecCounter::unknownSpi;
    if (SaInUse* sa = pair->receiver(IpsecProtocol::ah)) {
        // A pair with AH refuses a packet with ESP alone, although its SPI was found, and an outer
        // header with options.
        if (!isAh || ipHeader != IP_HEADER)
            return IpsecCounter::badAh;
        if (const auto dropped = openAh(packet, protocol, *sa))
            return dropped;
    } else {
        packet.dropFront(ipHeader + udpHeader);
    }
    if (SaInUse* sa = pair->receiver(IpsecProtocol::esp)) {
        if (protocol != PROTOCOL_ESP)
            return IpsecCounter::badHeader;
        const auto check = isAh ? SequenceCheck::skip : SequenceCheck::perform;
        if (const auto dropped = openEsp(packet, protocol, *sa, check))
            return dropped;
        // The current packet is still delivered. Later, choosePair() prefers other pairs to the
        // retired one and has a successor requested.
        if (sa->replayWindow.lastIndex() > LAST_SEQUENCE)
            sas.retire(*pair);
    }
    // Follows AH and ESP, so that a packet they reject does not end the silence. One that fails to
    // decompress still does.
    sas.recordReceived();
    // Even with compression agreed, a packet may arrive uncompressed; protocol shows which it is.
    if (SaInUse* sa = pair->receiver(IpsecProtocol::compression); sa && protocol == PROTOCOL_COMPRESSION)
        if (const auto dropped = decompress(packet, protocol, *sa))
            return dropped;
    return checkInner(packet, protocol);
}

// Both ends of a tunnel in one process, and packets to send through it.
#pragma once

#include "manager/vpn/packet/tunnelPacket.h"
#include "platform/octets/internetChecksum.h"
#include "platform/octets/octetWriter.h"

// The addresses are in host byte order. REAL, VIRTUAL and GATEWAY all begin with 0x0A, so a
// network of that prefix covers all three, while INSIDE and NOWHERE lie outside it.
constexpr uint32_t REAL = 0x0A01010A, VIRTUAL = 0x0A630005, GATEWAY = 0x0A010101, INSIDE = 0xC0A83202,
                   NOWHERE = 0x08080808;

struct UdpPacket {
    uint32_t source = VIRTUAL;
    uint32_t destination = INSIDE;
    uint16_t sourcePort = 5000;
    uint16_t destinationPort = 5001;
    size_t content = 172;
    uint8_t protocol = PROTOCOL_UDP;
};
// Builds an IPv4 packet with a header of 20 octets and eight octets of UDP header. The default
// content of 172 makes 200 octets. For another protocol the layout stays the same, and only the
// protocol number differs.
inline Octets octetsOf(const UdpPacket& packet) {
    const size_t length = IP_HEADER + 8 + packet.content;
    OctetWriter writer;
    writer.u16(0x4500).u16(length).u32(0).u8(64).u8(packet.protocol).u16(0).u32(packet.source).u32(packet.destination);
    // The checksum field was written as 0 and must still be 0 while the sum is taken. The same
    // holds for the UDP checksum below.
    writer.setNumber(10, internetChecksum(writer.view()), 2);
    writer.u16(packet.sourcePort).u16(packet.destinationPort).u16(length - IP_HEADER).u16(0);
    for (size_t place = 0; place < packet.content; place++)
        writer.u8(place / 10);
    OctetWriter pseudo;  // the checksum covers the addresses, too
    // Writing the protocol with 16 bits yields the zero octet that stands before it in the pseudo
    // header.
    pseudo.u32(packet.source).u32(packet.destination).u16(packet.protocol).u16(length - IP_HEADER);
    pseudo.append(writer.view().subspan(IP_HEADER));
    writer.setNumber(IP_HEADER + 6, internetChecksum(pseudo.view()), 2);
    return writer.take();
}

// A sum over data that includes its own right checksum gives 0, so nothing has to be cut out. The
// packet must have at least 20 octets and no IP options.
inline bool hasRightChecksums(OctetView packet) {
    OctetWriter pseudo;
    pseudo.append(packet.subspan(12, 8))
        .u16(packet[9])
        .u16(packet.size() - IP_HEADER)
        .append(packet.subspan(IP_HEADER));
    return internetChecksum(packet.first(IP_HEADER)) == 0 && internetChecksum(pseudo.view()) == 0;
}

// What both ends have agreed on, with defaults that give a plain ESP tunnel. A lifetime or a
// number of kilobytes of 0 does not end the pair at once: tests use the defaults and expect a
// working pair.
struct Agreement {
    std::optional<EspCipher> cipher = EspCipher::aes;
    size_t keyBytes = 16;
    IpsecHash hash = IpsecHash::sha1;
    bool ah = false;
    bool compression = false;
    IpsecEncapsulation encapsulation = IpsecEncapsulation::none;
    uint16_t port = 4500;
    std::chrono::seconds lifetime{0};
    uint32_t kilobytes = 0;
    uint32_t spi = 0x1000;
    bool isStandby = false;
};

// Lists the SAs in the order in which IPsec applies them to an outgoing packet: compression, ESP,
// AH. With AH, the hash moves there and ESP gets none. AH takes the next SPI, so 0x1000 for ESP
// gives 0x1001 for AH.
inline std::vector<IpsecSa> sasOf(const Agreement& agreed, uint32_t spi) {
    const size_t hashOctets = agreed.hash == IpsecHash::md5 ? 16 : 20;
    const Octets hashKey(hashOctets, 9);
    std::vector<IpsecSa> sas;
    if (agreed.compression)
        sas.push_back({.protocol = IpsecProtocol::compression, .spi = 3});
    if (agreed.cipher)
        sas.push_back({.spi = spi,
                       .cipher = agreed.cipher,
                       .hash = agreed.ah ? IpsecHash::none : agreed.hash,
                       .cipherKey = Octets(agreed.keyBytes, 7),
                       .hashKey = hashKey,
                       .lifetime = agreed.lifetime,
                       .kilobytes = agreed.kilobytes});
    if (agreed.ah)
        sas.push_back({.protocol = IpsecProtocol::ah, .spi = spi + 1, .hash = agreed.hash, .hashKey = hashKey});
    return sas;
}

constexpr IpsecSelector ALL_FROM_PHONE{{VIRTUAL, UINT32_MAX}, {0, 0}};

// The inbound SPIs lie 0x100 above the outbound ones: 0x1000 is answered with 0x1100. Both
// directions have the same keys.
inline IpsecSaPair pairOf(const Agreement& agreed) {
    return {.gateway = GATEWAY,
            .selector = ALL_FROM_PHONE,
            .outbound = sasOf(agreed, agreed.spi),
            .inbound = sasOf(agreed, agreed.spi + 0x100),
            .encapsulation = agreed.encapsulation,
            .localPort = agreed.port,
            .remotePort = agreed.port,
            .isStandby = agreed.isStandby};
}

// Returns the same pair from the gateway's point of view.
inline IpsecSaPair mirrored(IpsecSaPair pair) {
    // What one end sends with, the other receives with. The ports need no exchange, because pairOf
    // gives both the same value.
    std::swap(pair.outbound, pair.inbound);
    std::swap(pair.selector.local, pair.selector.remote);
    pair.gateway = REAL;
    return pair;
}
const TunnelNetwork PHONES_NETWORK{GATEWAY, REAL, ALL_FROM_PHONE};
const TunnelNetwork GATEWAYS_NETWORK{REAL, GATEWAY, {ALL_FROM_PHONE.remote, ALL_FROM_PHONE.local}};

// The two databases share one IkeRequests, so needed and gone collect what either end asks for or
// gives up. The callbacks and clocks hold this, so the object must stay where it was made. The
// members that they use are declared before the databases and therefore outlive them.
struct TunnelEnds {
    explicit TunnelEnds(const Agreement& agreed = {}) {
        phone.setNetworks({PHONES_NETWORK});
        gateway.setNetworks({GATEWAYS_NETWORK});
        phone.install(pairOf(agreed));
        gateway.install(mirrored(pairOf(agreed)));
    }

    // Returns the packet as it is sent on the wire.
    Octets sealedByPhone(const Octets& plain) { return sealed(phone, plain, VIRTUAL, INSIDE); }
    Octets sealedByGateway(const Octets& plain) { return sealed(gateway, plain, INSIDE, VIRTUAL); }

    // Seals with the pair for from and to, whatever addresses the packet itself has. It returns an
    // empty packet if there is no pair or ipsec_output reports a reason for dropping it.
    static Octets sealed(SaDatabase& sas, const Octets& plain, uint32_t from, uint32_t to) {
        PacketBuffer packet;
        packet.assign(plain);
        const auto route = sas.routeFor(from, to);
        if (!route.pair || ipsec_output(packet, *route.pair, route.network, TosPolicy::cleared))
            return {};
        return {packet.view().begin(), packet.view().end()};
    }

    // Returns the inner packet, or an empty one if it was dropped. `why` is then set to the reason.
    static Octets opened(SaDatabase& sas, const Octets& sealed, std::optional<IpsecCounter>* why = nullptr) {
        PacketBuffer packet;
        packet.assign(sealed);
        const auto dropped = ipsec_input(packet, sas);
        // After a success this stores an empty optional, so a reason left from an earlier call
        // does not remain.
        if (why)
            *why = dropped;
        return dropped ? Octets{} : Octets{packet.view().begin(), packet.view().end()};
    }

    std::vector<IpsecSelector> needed;
    std::vector<IpsecSa> gone;
    // Starts at the clock's epoch and moves only when a test adds to it, for both ends alike.
    SaPair::Clock::time_point now{};
    IkeRequests requests{[this](const IpsecSelector& selector) { needed.push_back(selector); },
                         [this](const std::vector<IpsecSa>& sas) { gone.insert(gone.end(), sas.begin(), sas.end()); }};
    SaDatabase phone{requests, [this] { return now; }}, gateway{requests, [this] { return now; }};
};

/*
 * Judges one packet at a time by the tunnel's state, the addresses in TunnelInfo and the security
 * associations in m_sas. outgoing() first lets the exempt packets pass, then translates the source
 * address, looks up the route and encrypts in the buffer. incoming() first settles whether the
 * packet would be acceptable in clear text, then decrypts it and translates the destination back.
 * The directions are linked by m_translates: replies are redirected to the real address only after
 * a service has sent from there.
 */
#include "manager/vpn/packet/packetRules.h"

#include <algorithm>

#include "core/log/rateLimitedLog.h"
#include "core/net/ipv6Address.h"
#include "core/net/url.h"
#include "manager/data/setting.h"

namespace {

using Verdict = PacketRules::Verdict;

constexpr size_t OUTSIDE_MTU = 1480;  // a longer packet would be fragmented
constexpr uint16_t SYSLOG = 514, PRODUCTION_TEST = 2171, DHCP_CLIENT = 68, DHCP_SERVER = 67;

// Returns whether packets that do not belong in the tunnel may pass in clear text.
bool isClearTextAllowed() {
    return setting<eDATA_DROPCLEAR>() == 0;
}

// The phone's sockets for these services may be bound to its real address. Their packets get the virtual address, so
// that they can go through the tunnel.
bool isTranslatedService(uint16_t port) {
    constexpr uint16_t WELL_KNOWN[] = {80, 8080, 53, 1720, 411, 443, 22};
    if (std::ranges::count(WELL_KNOWN, port) > 0 || port == setting<eDATA_WMLPORT>())
        return true;
    const auto isBackup = [&](const std::string& url) {
        UrlHost server;
        // An empty URL, or one that cannot be parsed, matches no port.
        return !url.empty() && UTWEB_GetHostFromUrl(url, server) == 0 && server.port == port;
    };
    return isBackup(setting<eDATA_BRURI>()) || isBackup(setting<eDATA_AMADMIN>());
}

bool isDhcpInform(OctetView message) {
    constexpr size_t OPTIONS = 240;  // after the fixed fields and the magic number
    constexpr uint8_t PAD = 0, END = 255, MESSAGE_TYPE = 53, INFORM = 8;
    OctetReader options(message);
    options.skip(OPTIONS);
    while (!options.atEnd()) {
        const uint8_t code = options.u8();
        if (code == END)
            return false;
        if (code == PAD)
            continue;
        // PAD and END are single octets; the other options have a length and a value. The octets
        // 53, 1, 8 give the value 8, an INFORM, while 53, 1, 3 end the search with false.
        const OctetView value = options.take(options.u8());
        if (code == MESSAGE_TYPE)
            return !value.empty() && value[0] == INFORM;
    }
    return false;
}

bool isDhcpRequest(const IpPacket& packet) {
    // An INFORM gets no exemption and is judged like other packets.
    return packet.protocol() == PROTOCOL_UDP && packet.sourcePort() == DHCP_CLIENT &&
           packet.destinationPort() == DHCP_SERVER && !isDhcpInform(packet.udpContent());
}

bool isProbe(const IpPacket& packet) {
    // Matches what PacketHook::TunnelLoopbackCheck() sends: the same address on both sides and the
    // fixed content size.
    return packet.destinationPort() == PacketRules::PROBE_PORT && packet.source() == packet.destination() &&
           packet.udpContent().size() == PacketRules::PROBE_CONTENT_OCTETS;
}

// An error from a router about a packet of the phone.
bool isIcmpError(const IpPacket& packet) {
    constexpr uint8_t UNREACHABLE = 3, TIME_EXCEEDED = 11, BAD_HEADER = 12;
    if (packet.protocol() != PROTOCOL_ICMP || packet.payload().empty())
        return false;
    const uint8_t type = packet.payload()[0];
    return type == UNREACHABLE || type == TIME_EXCEEDED || type == BAD_HEADER;
}

// Gateways never open a connection to the phone, but a stranger with a forged address could do so.
bool opensConnection(const IpPacket& packet) {
    constexpr size_t FLAGS = 13;
    constexpr uint8_t SYN = 0x02, ACK = 0x10;
    const OctetView header = packet.payload();
    // A TCP header too short to contain the flags counts as an attempt to connect. Flags of 0x02
    // (SYN) open a connection; 0x12 (SYN and ACK) answer one that the phone has opened.
    return packet.protocol() == PROTOCOL_TCP && (header.size() <= FLAGS || (header[FLAGS] & (SYN | ACK)) == SYN);
}

void warnAbout(const char* what, const IpPacket& packet, RateLimitedLog& log) {
    log.warn("%s: from %s to %s, protocol %d, %zu octets", what, ipv4Text(packet.source()).c_str(),
             ipv4Text(packet.destination()).c_str(), packet.protocol(), packet.size());
}

void logDropped(const char* reason, const IpPacket& packet) {
    // Only outgoing packets are logged here. mayArriveUnencrypted() has its own log, so that many
    // incoming packets do not use up this one's limit.
    static RateLimitedLog log;
    warnAbout(reason, packet, log);
}

}  // namespace

Verdict PacketRules::outgoing(PacketBuffer& octets, const TunnelInfo& tunnel) {
    auto packet = IpPacket::of(octets.octets());
    if (!packet)
        return Verdict::drop;
    // Counted before any verdict, so that PacketHook::waitUntilHooked() also works without a
    // tunnel.
    if (packet->destinationPort() == PROBE_PORT)
        probesSent++;
    // Traffic with the gateway itself, such as the key negotiation, must not depend on the tunnel
    // that it sets up.
    if (tunnel.state == TunnelInfo::none || packet->destination() == tunnel.gateway || isDhcpRequest(*packet))
        return Verdict::accept;
    // Even if clear text is allowed, packets for the protected networks are held back until the
    // tunnel is up again.
    if (tunnel.state == TunnelInfo::broken)
        return isClearTextAllowed() && !m_sas.isProtected(packet->destination()) ? Verdict::accept : Verdict::drop;
    // Must come before the lookup, which also depends on the source address.
    translateSource(*packet, tunnel);
    SaDatabase::Route route = m_sas.routeFor(packet->source(), packet->destination());
    if (route.policy == SaDatabase::PacketPolicy::tunnel)
        return encrypt(octets, route, tunnel);
    if (route.policy == SaDatabase::PacketPolicy::clear || isClearTextAllowed())
        return Verdict::accept;
    logDropped("Not encrypting, dropping the clear packet", *packet);
    return Verdict::drop;
}

void PacketRules::translateSource(IpPacket& packet, const TunnelInfo& tunnel) {
    if (packet.source() != tunnel.realAddress || tunnel.virtualAddress == tunnel.realAddress)
        return;
    const uint16_t port = packet.destinationPort();
    const bool isService = packet.sourcePort() == PRODUCTION_TEST || port == SYSLOG || isTranslatedService(port);
    if (isService)
        m_translates = true;
    // ICMP and RSVP packets get the virtual address too, but do not set m_translates, because
    // translateDestination() only redirects replies to services.
    if (isService || packet.protocol() == PROTOCOL_ICMP || packet.protocol() == PROTOCOL_RSVP)
        packet.setSource(tunnel.virtualAddress);
}

Verdict PacketRules::encrypt(PacketBuffer& octets, SaDatabase::Route& route, const TunnelInfo& tunnel) {
    // The route demands the tunnel, so without security associations the packet is dropped and not
    // sent in clear text, whatever DROPCLEAR says.
    if (!route.pair) {
        countIpsec(IpsecCounter::noSa);
        return Verdict::drop;
    }
    if (const auto dropped = ipsec_output(octets, *route.pair, route.network, tunnel.tos)) {
        countIpsec(*dropped);
        return Verdict::drop;
    }
    const SaInUse* sa = route.pair->sender(IpsecProtocol::esp);
    // A sequence number must not be used twice with the same key, so the pair is given up once the
    // last one is reached. The packet already encrypted can still go out.
    if (sa && sa->sequence >= LAST_SEQUENCE)
        m_sas.drop(*route.pair);
    // The final size is known only after encryption, which adds headers, padding and hash: 1480
    // octets pass, 1481 do not.
    if (octets.size() > OUTSIDE_MTU) {
        countIpsec(IpsecCounter::tooLong);
        // IpPacket::of fails if the length does not fit into the IP header.
        if (const auto packet = IpPacket::of(octets.octets()))
            logDropped("Too long when encrypted", *packet);
        return Verdict::drop;
    }
    countIpsec(IpsecCounter::sent);
    m_sas.recordSent();
    return Verdict::replace;
}

Verdict PacketRules::incoming(PacketBuffer& octets, const TunnelInfo& tunnel) {
    const auto outer = IpPacket::of(octets.octets());
    if (!outer || tunnel.state == TunnelInfo::none)
        return Verdict::accept;
    // Must be settled before ipsec_input(), which changes the buffer that `outer` refers to.
    const Verdict inTheClear = mayArriveUnencrypted(*outer, tunnel) ? Verdict::accept : Verdict::drop;
    if (tunnel.state == TunnelInfo::broken || outer->source() != tunnel.gateway ||
        ipsecKindOf(*outer) == IpsecKind::none)
        return inTheClear;
    if (const auto dropped = ipsec_input(octets, m_sas)) {
        countIpsec(*dropped);
        return inTheClear;  // if accepted, the kernel ignores it
    }
    countIpsec(IpsecCounter::received);
    // The buffer now holds the decrypted packet, so it has to be parsed anew.
    auto inner = IpPacket::of(octets.octets());
    // Only decrypted packets get this far, so the counter proves that the probe came back through
    // the tunnel.
    if (isProbe(*inner))
        probesReturned++;
    translateDestination(*inner, tunnel);
    return Verdict::replace;
}

// Outside the tunnel anybody can forge the address of a host behind the gateway. Unencrypted packets are only expected
// from the gateway, from DHCP servers, and from routers that report errors.
bool PacketRules::mayArriveUnencrypted(const IpPacket& packet, const TunnelInfo& tunnel) const {
    static RateLimitedLog log;
    const bool isForInside = packet.destination() == tunnel.virtualAddress;
    const bool isForOutside = packet.destination() == tunnel.realAddress;  // both can be the same address
    const bool isOfGateway = packet.source() == tunnel.gateway && !opensConnection(packet);
    const bool isExpected = isOfGateway || isIcmpError(packet) || packet.destinationPort() == DHCP_CLIENT;
    // If both addresses are the same, an expected packet for the phone passes. If they differ, one
    // for the virtual address does not pass here, since that address belongs inside the tunnel.
    // Packets for neither address, such as DHCP broadcasts, pass.
    if (isExpected && (isForOutside || !isForInside))
        return true;
    // The phone's replies to these packets would carry the virtual address; translateSource()
    // gives it to ICMP. So even if clear text is allowed, they must not claim to come from a
    // protected network.
    const bool isAnsweredThroughTunnel = isForInside || packet.protocol() == PROTOCOL_ICMP;
    if (isClearTextAllowed() && !(isAnsweredThroughTunnel && m_sas.isProtected(packet.source())))
        return true;
    if (isForInside || isForOutside)
        warnAbout("This is an unauthenticated packet", packet, log);
    return false;
}

void PacketRules::translateDestination(IpPacket& packet, const TunnelInfo& tunnel) const {
    const bool isService = packet.destinationPort() == PRODUCTION_TEST ||
                           (packet.sourcePort() != 0 && isTranslatedService(packet.sourcePort()));
    // Reverses translateSource(). Packets from the gateway's address are left alone, because
    // outgoing() accepts packets to it before any translation. Source port 0 is excluded above, as
    // it would match a WMLPORT of 0.
    if (m_translates && isService && packet.destination() == tunnel.virtualAddress && packet.source() != tunnel.gateway)
        packet.setDestination(tunnel.realAddress);
}

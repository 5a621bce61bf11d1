#include "platform/network/ping.h"

#include <netinet/icmp6.h>
#include <netinet/ip_icmp.h>

#include <random>

#include "platform/network/datagram.h"
#include "platform/octets/internetChecksum.h"
#include "platform/octets/octetWriter.h"

namespace {

constexpr size_t PAYLOAD_OCTETS = 64, CHECKSUM_AT = 2;
constexpr int LOW_DELAY = 16, TIME_TO_LIVE = 128;

// Uses an ICMP datagram socket, which needs no privileges. If the kernel does not allow it, uses a raw socket, which
// needs CAP_NET_RAW and receives all replies.
struct EchoSocket {
    explicit EchoSocket(int ofFamily) : family(ofFamily) {
        const int protocol = family == AF_INET6 ? static_cast<int>(IPPROTO_ICMPV6) : static_cast<int>(IPPROTO_ICMP);
        socket = openSocket(family, SOCK_DGRAM, protocol);
        raw = !socket;
        if (raw)
            socket = openRawSocket(family, protocol, "Ping");
        if (family != AF_INET)
            return;
        setSocketOption(socket.get(), IPPROTO_IP, IP_TOS, LOW_DELAY);
        setSocketOption(socket.get(), IPPROTO_IP, IP_TTL, TIME_TO_LIVE);
    }
    const int family;
    Descriptor socket;
    bool raw = false;
};

std::vector<uint8_t> echoRequest(int family, uint16_t identifier) {
    OctetWriter request;
    request.u8(family == AF_INET6 ? ICMP6_ECHO_REQUEST : ICMP_ECHO).u8(0).u16(0).u16(identifier).u16(0);
    return request.setNumber(CHECKSUM_AT, internetChecksum(request.zeros(PAYLOAD_OCTETS).view()), 2).take();
}

// An ICMP datagram socket receives only replies to its own requests. On a raw socket, the identifier must be checked.
bool isReply(OctetReader packet, uint16_t identifier, const EchoSocket& echo) {
    if (echo.raw && echo.family == AF_INET)
        packet.skip((packet.peek() & 15) * 4);  // the IP header
    const uint8_t type = packet.u8();
    packet.skip(3);
    const bool isOurs = packet.u16() == identifier || !echo.raw;
    return isOurs && !packet.failed() && type == (echo.family == AF_INET6 ? ICMP6_ECHO_REPLY : ICMP_ECHOREPLY);
}

}  // namespace

std::optional<std::chrono::microseconds> timePing(const std::string& address, Deadline deadline) {
    const auto to = SocketAddress::of(address, 0);
    if (!to)
        return std::nullopt;
    const EchoSocket echo(to->family());
    const auto identifier = static_cast<uint16_t>(std::random_device()());
    const auto sent = Deadline::Clock::now();
    if (!echo.socket || connect(echo.socket.get(), to->data(), to->size()) != 0 ||
        !sendDatagram(echo.socket.get(), echoRequest(echo.family, identifier), *to))
        return std::nullopt;
    std::array<uint8_t, 256> buffer;
    while (const auto packet = receiveDatagram(echo.socket.get(), buffer, deadline))
        if (isReply(OctetReader(packet->octets), identifier, echo))
            return std::chrono::duration_cast<std::chrono::microseconds>(Deadline::Clock::now() - sent);
    return std::nullopt;
}

#include "platform/network/ping.h"

#include <netinet/icmp6.h>
#include <netinet/ip_icmp.h>

#include <atomic>
#include <cstring>

#include "platform/network/socket.h"

namespace {

constexpr size_t HEADER_BYTES = 8;  // type, code, checksum, identifier, sequence number; the same in both versions

struct Echo {
    uint8_t type;
    uint8_t code = 0;
    uint16_t checksum = 0;
    uint16_t identifier;
    uint16_t sequence;
};
static_assert(sizeof(Echo) == HEADER_BYTES);

uint16_t checksumOf(const Echo& echo) {
    uint16_t words[HEADER_BYTES / 2];
    std::memcpy(words, &echo, sizeof words);
    uint32_t sum = 0;
    for (const uint16_t word : words)
        sum += word;
    sum = (sum & 0xffff) + (sum >> 16);
    return static_cast<uint16_t>(~(sum + (sum >> 16)));
}

// An ordinary user may have the kernel's own echo sockets; a raw one is for the superuser and sees all answers.
struct EchoSocket {
    explicit EchoSocket(int family) {
        const int protocol = family == AF_INET6 ? static_cast<int>(IPPROTO_ICMPV6) : static_cast<int>(IPPROTO_ICMP);
        socket = openSocket(family, SOCK_DGRAM, protocol);
        if (socket)
            return;
        socket = openRawSocket(family, protocol, "Ping");
        raw = true;
    }
    Descriptor socket;
    bool raw = false;
};

bool isAnswer(const uint8_t* packet, ssize_t length, const Echo& request, const EchoSocket& echo, int family) {
    if (echo.raw && family == AF_INET && length > 0) {
        const ssize_t ipHeader = (packet[0] & 15) * 4;
        packet += ipHeader;
        length -= ipHeader;
    }
    Echo answer;
    if (length < static_cast<ssize_t>(sizeof answer))
        return false;
    std::memcpy(&answer, packet, sizeof answer);
    const uint8_t reply = family == AF_INET6 ? ICMP6_ECHO_REPLY : ICMP_ECHOREPLY;
    // The kernel puts its own identifier into what it sends for a user.
    return answer.type == reply && answer.sequence == request.sequence &&
           (!echo.raw || answer.identifier == request.identifier);
}

}  // namespace

bool pingHost(const std::string& address, Deadline deadline) {
    static std::atomic<uint16_t> count{0};
    const auto to = SocketAddress::of(address, 0);
    if (!to)
        return false;
    const int family = to->family();
    const EchoSocket echo(family);
    if (!echo.socket || connect(echo.socket.get(), to->data(), to->size()) != 0)
        return false;
    Echo request{.type = static_cast<uint8_t>(family == AF_INET6 ? ICMP6_ECHO_REQUEST : ICMP_ECHO),
                 .identifier = static_cast<uint16_t>(getpid()),
                 .sequence = ++count};
    request.checksum = checksumOf(request);
    if (send(echo.socket.get(), &request, sizeof request, 0) != sizeof request)
        return false;

    for (;;) {
        if (waitReadable(echo.socket.get(), deadline) != 1)
            return false;
        uint8_t packet[256];
        const ssize_t length = recv(echo.socket.get(), packet, sizeof packet, MSG_DONTWAIT);
        if (isAnswer(packet, length, request, echo, family))
            return true;
    }
}

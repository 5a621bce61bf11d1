// Traces the route to an IPv4 address, and sends the results to the phone that has started this program. Needs no
// privileges: the probes are UDP packets, and the kernel reports the ICMP errors for them.
#include <netinet/ip_icmp.h>
#include <poll.h>
// linux/errqueue.h needs the headers above.
#include <linux/errqueue.h>

#include <cstring>

#include "platform/files/phonePath.h"
#include "platform/network/localSocket.h"
#include "platform/network/socket.h"
#include "platform/network/tracerouteEvents.h"

namespace {

constexpr int MAX_HOPS = 30, PROBES = 3, FIRST_PORT = 33434;
constexpr int MAX_SILENT_HOPS = 5;  // in a row, after which the trace ends
constexpr int TIMEOUT_MILLISECONDS = 1000;

struct Response {
    std::string sender;
    double milliseconds;
    bool isLast;         // ICMP "destination unreachable": the trace ends
    bool reachedTarget;  // ICMP "port unreachable", from the target itself
};

std::optional<Response> readResponse(const Descriptor& socket, double milliseconds) {
    alignas(cmsghdr) char control[512];
    msghdr message{.msg_control = control, .msg_controllen = sizeof control};
    const cmsghdr* header = recvmsg(socket.get(), &message, MSG_ERRQUEUE) < 0 ? nullptr : CMSG_FIRSTHDR(&message);
    if (!header || header->cmsg_type != IP_RECVERR)
        return std::nullopt;
    sock_extended_err error;
    SocketAddress sender;
    std::memcpy(&error, CMSG_DATA(header), sizeof error);
    std::memcpy(sender.data(), CMSG_DATA(header) + sizeof error, sizeof(sockaddr_in));
    if (error.ee_origin != SO_EE_ORIGIN_ICMP)
        return std::nullopt;
    const bool isLast = error.ee_type == ICMP_DEST_UNREACH;
    return Response{sender.text(), milliseconds, isLast, isLast && error.ee_code == ICMP_PORT_UNREACH};
}

// Each probe has its own socket, so that a late response is not attributed to the next probe.
std::optional<Response> probe(const SocketAddress& target, int timeToLive) {
    const Descriptor socket = openSocket(AF_INET, SOCK_DGRAM);
    const auto sent = Deadline::Clock::now();
    pollfd errors{socket.get(), 0, 0};
    if (!setSocketOption(socket.get(), IPPROTO_IP, IP_TTL, timeToLive) ||
        !setSocketOption(socket.get(), IPPROTO_IP, IP_RECVERR, 1) ||
        sendto(socket.get(), "", 1, 0, target.data(), target.size()) < 0 || poll(&errors, 1, TIMEOUT_MILLISECONDS) != 1)
        return std::nullopt;
    return readResponse(socket, std::chrono::duration<double, std::milli>(Deadline::Clock::now() - sent).count());
}

class Phone {
public:
    template <typename... Data>
    void notify(TracerouteEvent event, const Data&... data) const {
        write(event);
        (write(data), ...);
    }
    void notifyText(TracerouteEvent event, const std::string& words) const {
        TracerouteText text{};
        words.copy(text.data(), text.size() - 1);
        notify(event, text);
    }

private:
    void write(const auto& value) const {
        if (send(m_socket.get(), &value, sizeof value, MSG_NOSIGNAL) != sizeof value)
            std::exit(1);  // the phone has cancelled the trace
    }

    const Descriptor m_socket = connectLocalSocket(phonePath(TRACEROUTE_SOCKET), SOCK_STREAM);
};

// Sends the hop's results to the phone. Returns the last response, or std::nullopt if there was none.
std::optional<Response> traceHop(const Phone& phone, const SocketAddress& target, int hop) {
    phone.notify(CBK_HOPNUMBER, hop);
    std::optional<Response> last;
    for (int count = 0; count < PROBES; count++) {
        const auto response = probe(target.withPort(FIRST_PORT + hop * PROBES + count), hop);
        phone.notify(CBK_RTT, response ? response->milliseconds : 0.0);
        if (response)
            last = response;
        else
            phone.notifyText(CBK_ERROR, "no answer");
    }
    phone.notifyText(CBK_ADDR, last ? last->sender : "0.0.0.0");
    if (last && last->reachedTarget)
        phone.notify(CBK_FINAL_HOP);
    return last;
}

}  // namespace

int main(int argumentCount, char** arguments) {
    const auto target = argumentCount == 2 ? SocketAddress::of(arguments[1], 0) : std::nullopt;
    if (!target || target->family() != AF_INET)
        return 2;
    const Phone phone;
    phone.notify(TRC_ACK);
    for (int hop = 1, silent = 0; hop <= MAX_HOPS && silent < MAX_SILENT_HOPS; hop++) {
        const auto response = traceHop(phone, *target, hop);
        if (response && response->isLast)
            break;
        silent = response ? 0 : silent + 1;
    }
    return 0;
}

/*
 * Runs the loop between the socket of "vpnd" and PacketRules. run() launches the program, connects
 * to it and enters serve(), which passes each message to answer() and sends the verdict back under
 * the message's id. The tunnel's data and the minute callback are shared under m_mutex, and the
 * loop works with copies of them. The two tests of the path send packets to the phone itself and
 * watch the atomic counters that PacketRules raises when it sees them.
 */
#include "manager/vpn/packet/packetHook.h"

#include <mutex>

#include "core/log/rateLimitedLog.h"
#include "manager/vpn/log/vpnLog.h"
#include "manager/vpn/packet/vpnCallStats.h"
#include "platform/host/host.h"
#include "platform/network/datagram.h"
#include "platform/vpn/vpnDaemon.h"

namespace {

bool sendPacket(int socket, const VpndHeader& header, OctetView packet) {
    const ssize_t sent = sendVpndMessage(socket, header, packet);
    if (sent < 0)
        return false;
    // Send the rest, which did not fit into the socket's buffer.
    const OctetView parts[] = {{reinterpret_cast<const uint8_t*>(&header), sizeof header}, packet};
    size_t done = sent;
    for (OctetView rest : parts) {
        // `done` counts the octets already sent over header and packet together. If 20 were sent
        // and the header had 16, the header would be skipped whole and the packet continued at its
        // octet 4.
        const size_t skipped = std::min(done, rest.size());
        done -= skipped;
        for (rest = rest.subspan(skipped); !rest.empty();) {
            if (waitWritable(socket, WAIT_FOREVER) != 1)
                return false;
            // MSG_NOSIGNAL turns a closed socket into an error instead of a SIGPIPE that would end
            // the process. After EAGAIN or EINTR nothing is skipped, and the loop waits and tries
            // again.
            const ssize_t more = send(socket, rest.data(), rest.size(), MSG_DONTWAIT | MSG_NOSIGNAL);
            if (more < 0 && errno != EAGAIN && errno != EINTR)
                return false;
            rest = rest.subspan(std::max<ssize_t>(more, 0));
        }
    }
    return true;
}

}  // namespace

bool PacketHook::start() {
    return host().ownsNetwork() && m_task.start([this] { return run(); });
}

int PacketHook::run() {
    constexpr auto RESTART_DELAY = 200ms;
    static RateLimitedLog log;
    do {
        // Lives for one pass of the loop, so it is destroyed before the delay and the next launch.
        const ChildProgram hook = launchVpnDaemon();
        if (const Descriptor socket = connect())
            serve(socket.get());
        // serve() also returns when the task is told to stop, which is no reason for a warning.
        if (!taskStopRequested())
            log.warn("The packet hook of the VPN has ended, and is started again");
    } while (taskDelay(RESTART_DELAY) == 0);
    return 0;
}

Descriptor PacketHook::connect() const {
    constexpr std::chrono::milliseconds TIMEOUT = 10s, RETRY_INTERVAL = 10ms;  // a busy machine starts it slowly
    const Deadline deadline = TIMEOUT;
    Descriptor socket;
    // The new program needs time until it accepts connections, so failed attempts are repeated.
    // After the timeout or a stop request the descriptor is empty, and run() skips serve().
    while (!(socket = connectVpnDaemon()) && !deadline.passed() && taskDelay(RETRY_INTERVAL) == 0) {
    }
    return socket;
}

void PacketHook::serve(int socket) {
    if (!sendPacket(socket, {.command = VpndHeader::BEGIN}, {}))
        return;
    VpndReader packets;
    Deadline nextMinute = 1min;
    // The wait ends at the next minute at the latest, so the callback is also called when no
    // packets arrive.
    for (int ready; (ready = waitReadable(socket, nextMinute)) != -1;) {
        if (nextMinute.passed()) {
            callEveryMinute();
            // Counted from the end of the callback, so that a slow one does not lead to several
            // calls in a row.
            nextMinute = 1min;
        }
        if (ready == 1 && !packets.fill(socket))
            return;
        // One read can bring several messages. All complete ones must be answered before the next
        // wait, because octets already read do not make the socket readable again.
        while (const auto message = packets.next())
            if (!answer(socket, *message))
                return;
    }
}

void PacketHook::onEveryMinute(std::function<void()> callback) {
    const std::lock_guard lock(m_mutex);
    m_everyMinute = std::move(callback);
}

void PacketHook::callEveryMinute() {
    // The callback is copied under the lock but called without it, so that it can call methods
    // that lock m_mutex, such as info() or closeForAllBut().
    std::function<void()> callback;
    {
        const std::lock_guard lock(m_mutex);
        if (m_info.state == TunnelInfo::up)
            callback = m_everyMinute;
    }
    if (callback)
        callback();
}

bool PacketHook::answer(int socket, const VpndMessage& message) {
    using Verdict = PacketRules::Verdict;
    // One copy serves for the whole packet, so a change of the tunnel takes effect between packets
    // and not in the middle of one.
    const TunnelInfo tunnel = info();
    m_packet.assign(message.packet);
    Verdict verdict;
    if (message.header.direction == VpndHeader::INCOMING)
        verdict = m_rules.incoming(m_packet, tunnel);
    else if (message.header.direction == VpndHeader::OUTGOING)
        verdict = m_rules.outgoing(m_packet, tunnel);
    else
        return true;  // the message has no packet
    // Only after `replace` does m_packet hold a decrypted packet. A quality request is answered
    // here and then dropped, so the kernel does not get it.
    if (message.header.direction == VpndHeader::INCOMING && verdict == Verdict::replace && answerRequest())
        verdict = Verdict::drop;
    const bool isReplaced = verdict == Verdict::replace;
    // Only a replacement carries octets. The other verdicts consist of the header alone, with a
    // length of 0.
    const VpndHeader header{.command = isReplaced                   ? VpndHeader::REPLACE
                                       : verdict == Verdict::accept ? VpndHeader::ACCEPT
                                                                    : VpndHeader::DROP,
                            .passes = verdict != Verdict::drop,
                            .id = message.header.id,
                            .length = static_cast<uint16_t>(isReplaced ? m_packet.size() : 0)};
    return sendPacket(socket, header, isReplaced ? m_packet.view() : OctetView());
}

bool PacketHook::answerRequest() {
    const auto request = IpPacket::of(m_packet.octets());
    if (!request || !QualityResponder::isRequest(*request))
        return false;
    // A request without a valid answer is ignored, but the result is still true, so that answer()
    // drops it. The reply leaves through a socket bound to the address that the request was sent
    // to.
    if (const auto answer = m_responder.answerTo(request->udpContent(), vpnCallIsUp()))
        if (const Descriptor socket = openUdpSocket(SocketAddress::ofIPv4(request->destination())))
            sendDatagram(socket.get(), *answer, SocketAddress::ofIPv4(request->source(), request->sourcePort()));
    return true;
}

// "vpnd" sets the rule for packets from the phone to itself last. When such a packet arrives, all rules are set.
bool PacketHook::waitUntilHooked(Deadline deadline) const {
    constexpr auto RETRY_INTERVAL = 10ms;
    const int before = m_rules.probesSent;
    const SocketAddress self = SocketAddress::ofIPv4(INADDR_LOOPBACK, PacketRules::PROBE_PORT);
    const Descriptor socket = openUdpSocket(SocketAddress::any(AF_INET, 0));
    // The counter is never reset, so it is compared with its value at the start. The datagram is
    // sent again in each round, because those sent before the rules were set do not reach
    // outgoing().
    while (m_rules.probesSent == before) {
        sendDatagram(socket.get(), octetsOf("?"), self);
        if (deadline.passed() || taskDelay(RETRY_INTERVAL) != 0)
            return false;
    }
    return true;
}

void PacketHook::EnableIPsecPktProcessing(const TunnelInfo& tunnel) {
    TunnelInfo current = tunnel;
    current.state = TunnelInfo::up;
    setInfo(current);
    vpnInformation("IPSec Packet Processing is enabled");
}

void PacketHook::closeForAllBut(uint32_t address) {
    const std::lock_guard lock(m_mutex);
    // The phone's own addresses stay in m_info, because PacketRules still compares incoming
    // packets with them while the tunnel is broken.
    m_info.state = TunnelInfo::broken;
    m_info.gateway = address;
}

void PacketHook::setInfo(const TunnelInfo& info) {
    const std::lock_guard lock(m_mutex);
    m_info = info;
}

TunnelInfo PacketHook::info() const {
    const std::lock_guard lock(m_mutex);
    return m_info;
}

// Must not be called by the packet task itself, for example from the minute callback: that task
// raises probesReturned, so the wait would be in vain. With 3 tries it takes about 1.5 seconds to
// fail.
bool PacketHook::TunnelLoopbackCheck(int tries) {
    constexpr auto ROUND_TRIP = 500ms, POLL_INTERVAL = 10ms;
    const uint32_t address = info().virtualAddress;
    // Without a virtual address the descriptor stays empty, the loop is skipped and the result is
    // false.
    const Descriptor socket = address == 0 ? Descriptor() : openUdpSocket(SocketAddress::ofIPv4(address));
    const std::array<uint8_t, PacketRules::PROBE_CONTENT_OCTETS> content{};
    const int before = m_rules.probesReturned;
    for (; socket && tries > 0; tries--) {
        sendDatagram(socket.get(), content, SocketAddress::ofIPv4(address, PacketRules::PROBE_PORT));
        for (const Deadline deadline = ROUND_TRIP; !deadline.passed();) {
            // A late return of an earlier try counts as well, since any increase shows that the
            // tunnel works.
            if (m_rules.probesReturned != before)
                return true;
            if (taskDelay(POLL_INTERVAL) != 0)
                return false;
        }
    }
    return false;
}

// Passes the packets of a network interface to the phone, for its VPN:
//
//     vpnd INTERFACE SOCKET
//
// Waits for the phone on the Unix domain socket SOCKET, and sends it each incoming and outgoing packet of INTERFACE.
// The phone replies with a verdict: to accept, replace or drop the packet (platform/vpn/vpndProtocol.h). "eth0+" means
// all interfaces whose names start with "eth0". The program exits when the phone closes the connection. Without SOCKET
// it only removes the rules that a killed "vpnd" has left behind.
#include <poll.h>
#include <signal.h>
#include <sys/signalfd.h>
#include <sys/socket.h>

#include <cstdio>

#include "platform/network/localSocket.h"
#include "platform/tasks/task.h"
#include "platform/vpn/vpndProtocol.h"
#include "tools/phone/vpnd/hookRules.h"
#include "tools/phone/vpnd/packetQueue.h"

namespace {

// Buffers messages that cannot be sent yet. Writing to the socket must not block, since the phone may be blocked
// writing to this program at the same time.
class Phone {
public:
    explicit Phone(int socket) : m_socket(socket) {}

    void send(const VpndHeader& header, OctetView packet) {
        const ssize_t sent = hasBacklog() ? 0 : sendVpndMessage(m_socket, header, packet);
        if (sent < 0)
            return;  // the phone has closed the socket; the main loop will notice
        size_t done = sent;
        for (const OctetView part : {OctetView(reinterpret_cast<const uint8_t*>(&header), sizeof header), packet}) {
            const size_t skipped = std::min(done, part.size());
            done -= skipped;
            m_backlog.insert(m_backlog.end(), part.begin() + skipped, part.end());
        }
    }
    bool hasBacklog() const { return !m_backlog.empty(); }
    void flush() {
        const ssize_t sent = ::send(m_socket, m_backlog.data(), m_backlog.size(), MSG_DONTWAIT | MSG_NOSIGNAL);
        if (sent > 0)
            m_backlog.erase(m_backlog.begin(), m_backlog.begin() + sent);
    }

private:
    const int m_socket;
    std::vector<uint8_t> m_backlog;
};

void execute(PacketQueue& queue, const VpndMessage& verdict) {
    switch (verdict.header.command) {
        case VpndHeader::REPLACE:
            return queue.accept(verdict.header.id, verdict.packet);
        case VpndHeader::ACCEPT:
            return queue.accept(verdict.header.id);
        default:
            return queue.drop(verdict.header.id);
    }
}

Descriptor stopSignals() {
    sigset_t signals;
    sigemptyset(&signals);
    sigaddset(&signals, SIGTERM);
    sigaddset(&signals, SIGINT);
    sigprocmask(SIG_BLOCK, &signals, nullptr);
    return Descriptor(signalfd(-1, &signals, SFD_CLOEXEC));
}

// Waits until the descriptor is readable. Returns false if the program has been told to stop.
bool waitFor(int descriptor, const Descriptor& stop) {
    pollfd watched[] = {{descriptor, POLLIN, 0}, {stop.get(), POLLIN, 0}};
    while (poll(watched, 2, -1) < 0) {
    }
    return watched[1].revents == 0;
}

bool waitForBegin(int phone, VpndReader& verdicts, const Descriptor& stop) {
    while (waitFor(phone, stop) && verdicts.fill(phone))
        if (const auto message = verdicts.next())
            return message->header.command == VpndHeader::BEGIN;
    return false;
}

int serve(int socket, VpndReader& verdicts, const Descriptor& stop, HookRules& rules) {
    Phone phone(socket);
    PacketQueue queue(HookRules::QUEUE, [&](const PacketQueue::Packet& packet) {
        phone.send({.direction = packet.isIncoming ? VpndHeader::INCOMING : VpndHeader::OUTGOING,
                    .id = packet.id,
                    .length = static_cast<uint16_t>(packet.octets.size())},
                   packet.octets);
    });
    if (!queue.isOpen() || !rules.set()) {
        std::perror("vpnd: the interface's packets cannot be had");
        return 1;
    }
    for (;;) {
        const auto events = static_cast<short>(phone.hasBacklog() ? POLLIN | POLLOUT : POLLIN);
        const int packets = phone.hasBacklog() ? -1 : queue.descriptor();
        pollfd watched[] = {{socket, events, 0}, {stop.get(), POLLIN, 0}, {packets, POLLIN, 0}};
        if (poll(watched, 3, -1) < 0)
            continue;
        if (watched[1].revents != 0)
            return 0;
        if (watched[0].revents & POLLOUT)
            phone.flush();
        if (watched[0].revents & ~POLLOUT) {
            if (!verdicts.fill(socket))
                return 0;
            while (const auto verdict = verdicts.next())
                execute(queue, *verdict);
        }
        if (watched[2].revents != 0)
            queue.receive();
    }
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 2 && count != 3) {
        std::fprintf(stderr, "Usage: vpnd INTERFACE [SOCKET]\n");
        return 2;
    }
    HookRules rules(arguments[1]);
    if (count == 2)
        return 0;
    constexpr int PRIORITY = 20;  // the same as that of "nf_data_tsk": all audio passes through both
    scheduleThread(getpid(), PRIORITY);
    const Descriptor stop = stopSignals();
    const Descriptor server = openLocalServer(arguments[2], SOCK_STREAM);
    if (!server) {
        std::perror("vpnd: no socket for the phone");
        return 1;
    }
    if (!waitFor(server.get(), stop))
        return 0;
    const Descriptor phone(accept4(server.get(), nullptr, nullptr, SOCK_CLOEXEC));
    VpndReader verdicts;
    return phone && waitForBegin(phone.get(), verdicts, stop) ? serve(phone.get(), verdicts, stop, rules) : 0;
}

// Hands every packet of a network interface to the phone, for its VPN:
//
//     vpnd INTERFACE SOCKET
//
// It waits at the local socket SOCKET for the phone, and sends it each packet that leaves or enters by INTERFACE. The
// phone answers what is to become of the packet (platform/vpn/vpndProtocol.h). "eth0+" means all interfaces whose names
// begin with "eth0". The program ends with the phone. Without SOCKET it only removes the rules that a killed "vpnd" has
// left.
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

// Holds messages that the socket has not taken yet. The program never waits for the socket: the phone could be waiting
// for the program at the same time.
class Phone {
public:
    explicit Phone(int socket) : m_socket(socket) {}

    void send(const VpndHeader& header, OctetView packet) {
        const ssize_t sent = isBacklogged() ? 0 : sendVpndMessage(m_socket, header, packet);
        if (sent < 0)
            return;  // the phone has closed the socket; the main loop will notice
        size_t done = sent;
        for (const OctetView part : {OctetView(reinterpret_cast<const uint8_t*>(&header), sizeof header), packet}) {
            const size_t skipped = std::min(done, part.size());
            done -= skipped;
            m_rest.insert(m_rest.end(), part.begin() + skipped, part.end());
        }
    }
    bool isBacklogged() const { return !m_rest.empty(); }
    void catchUp() {
        const ssize_t sent = ::send(m_socket, m_rest.data(), m_rest.size(), MSG_DONTWAIT | MSG_NOSIGNAL);
        if (sent > 0)
            m_rest.erase(m_rest.begin(), m_rest.begin() + sent);
    }

private:
    const int m_socket;
    std::vector<uint8_t> m_rest;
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

Descriptor signalsToEnd() {
    sigset_t signals;
    sigemptyset(&signals);
    sigaddset(&signals, SIGTERM);
    sigaddset(&signals, SIGINT);
    sigprocmask(SIG_BLOCK, &signals, nullptr);
    return Descriptor(signalfd(-1, &signals, SFD_CLOEXEC));
}

// False: the program is to end.
bool waitFor(int descriptor, const Descriptor& end) {
    pollfd watched[] = {{descriptor, POLLIN, 0}, {end.get(), POLLIN, 0}};
    while (poll(watched, 2, -1) < 0) {
    }
    return watched[1].revents == 0;
}

bool waitForBeginning(int phone, VpndReader& verdicts, const Descriptor& end) {
    while (waitFor(phone, end) && verdicts.fill(phone))
        if (const auto message = verdicts.next())
            return message->header.command == VpndHeader::BEGIN;
    return false;
}

int serve(int socket, VpndReader& verdicts, const Descriptor& end, HookRules& rules) {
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
        const auto events = static_cast<short>(phone.isBacklogged() ? POLLIN | POLLOUT : POLLIN);
        const int packets = phone.isBacklogged() ? -1 : queue.descriptor();
        pollfd watched[] = {{socket, events, 0}, {end.get(), POLLIN, 0}, {packets, POLLIN, 0}};
        if (poll(watched, 3, -1) < 0)
            continue;
        if (watched[1].revents != 0)
            return 0;
        if (watched[0].revents & POLLOUT)
            phone.catchUp();
        if (watched[0].revents & ~POLLOUT) {
            if (!verdicts.fill(socket))
                return 0;
            while (const auto verdict = verdicts.next())
                execute(queue, *verdict);
        }
        if (watched[2].revents != 0)
            queue.take();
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
    constexpr int PRIORITY = 20;  // the same as that of "nf_data_tsk": all speech passes through both
    scheduleThread(getpid(), PRIORITY);
    const Descriptor end = signalsToEnd();
    const Descriptor server = openLocalServer(arguments[2], SOCK_STREAM);
    if (!server) {
        std::perror("vpnd: no socket for the phone");
        return 1;
    }
    if (!waitFor(server.get(), end))
        return 0;
    const Descriptor phone(accept4(server.get(), nullptr, nullptr, SOCK_CLOEXEC));
    VpndReader verdicts;
    return phone && waitForBeginning(phone.get(), verdicts, end) ? serve(phone.get(), verdicts, end, rules) : 0;
}

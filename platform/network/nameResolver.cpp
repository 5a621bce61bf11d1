#include "platform/network/nameResolver.h"

#include <ares.h>
#include <netdb.h>
#include <poll.h>

#include <cerrno>
#include <memory>

#include "platform/host/host.h"
#include "platform/network/socketAddress.h"
#include "platform/tasks/cancellation.h"
#include "platform/tasks/taskLib.h"

namespace {

using Channel = std::unique_ptr<ares_channeldata, decltype(&ares_destroy)>;

struct Answer {
    bool complete = false;
    int status = ARES_SUCCESS;
    std::vector<std::string> addresses;
};

int keepOnInterface(ares_socket_t socket, int, void*) {
    if (!host().bindsToInterface())
        return 0;
    const std::string name = host().interface();
    return setsockopt(socket, SOL_SOCKET, SO_BINDTODEVICE, name.c_str(), name.size() + 1);
}

Channel openChannel(const NameServers& servers) {
    static const int library = ares_library_init(ARES_LIB_INIT_ALL);
    ares_options options{};
    std::string domain = servers.domain;
    char* domains[] = {domain.data()};
    options.domains = domains;
    options.ndomains = domain.empty() ? 0 : 1;
    options.lookups = const_cast<char*>("b");  // DNS only, not /etc/hosts
    options.timeout = 1500;
    options.tries = 2;
    const int optionMask = ARES_OPT_DOMAINS | ARES_OPT_LOOKUPS | ARES_OPT_TIMEOUTMS | ARES_OPT_TRIES;
    ares_channel channel = nullptr;
    if (library != ARES_SUCCESS || ares_init_options(&channel, &options, optionMask) != ARES_SUCCESS)
        return {nullptr, ares_destroy};
    ares_set_socket_callback(channel, keepOnInterface, nullptr);
    ares_set_local_ip4(channel, servers.sourceAddress);

    std::string list;
    for (const std::string& address : servers.addresses)
        list += (list.empty() ? "" : ",") + address;
    if (ares_set_servers_ports_csv(channel, list.c_str()) == ARES_SUCCESS)
        return {channel, ares_destroy};
    ares_destroy(channel);
    return {nullptr, ares_destroy};
}

void handleAnswer(void* argument, int status, int, ares_addrinfo* found) {
    Answer& answer = *static_cast<Answer*>(argument);
    answer.complete = true;
    answer.status = status;
    if (!found)
        return;
    for (const ares_addrinfo_node* node = found->nodes; node; node = node->ai_next) {
        char text[NI_MAXHOST];
        if (getnameinfo(node->ai_addr, node->ai_addrlen, text, sizeof text, nullptr, 0, NI_NUMERICHOST) == 0)
            answer.addresses.emplace_back(text);
    }
    ares_freeaddrinfo(found);
}

// Waits for the DNS sockets, and lets the library handle responses and timeouts.
void processEvents(ares_channel channel, const Deadline& deadline, const Cancellation* cancellation) {
    ares_socket_t sockets[ARES_GETSOCK_MAXNUM];
    const int wanted = ares_getsock(channel, sockets, ARES_GETSOCK_MAXNUM);
    std::vector<pollfd> watched{{taskStopDescriptor(), POLLIN, 0},
                                {cancellation ? cancellation->descriptor() : -1, POLLIN, 0}};
    const size_t firstSocket = watched.size();
    for (int i = 0; i < ARES_GETSOCK_MAXNUM; ++i) {
        const int events =
            (ARES_GETSOCK_READABLE(wanted, i) ? POLLIN : 0) | (ARES_GETSOCK_WRITABLE(wanted, i) ? POLLOUT : 0);
        if (events)
            watched.push_back({sockets[i], static_cast<short>(events), 0});
    }
    timeval next;
    const timeval* wait = ares_timeout(channel, nullptr, &next);
    const auto untilNext =
        wait ? std::chrono::seconds(wait->tv_sec) + std::chrono::microseconds(wait->tv_usec) : std::chrono::seconds(1);
    poll(watched.data(), watched.size(), earlier(deadline, Deadline::in(untilNext)).pollMilliseconds());

    for (size_t i = firstSocket; i < watched.size(); ++i) {
        const bool readable = watched[i].revents & (POLLIN | POLLERR | POLLHUP);
        const bool writable = watched[i].revents & POLLOUT;
        ares_process_fd(channel, readable ? watched[i].fd : ARES_SOCKET_BAD,
                        writable ? watched[i].fd : ARES_SOCKET_BAD);
    }
    ares_process_fd(channel, ARES_SOCKET_BAD, ARES_SOCKET_BAD);
}

}  // namespace

std::vector<std::string> resolveName(const std::string& name, int family, Deadline deadline, const NameServers& servers,
                                     const Cancellation* cancellation, bool* noResponse) {
    if (noResponse)
        *noResponse = false;
    if (const auto address = SocketAddress::of(name, 0))
        return family == AF_UNSPEC || family == address->family() ? std::vector{name} : std::vector<std::string>{};
    if (name.empty() || servers.addresses.empty())
        return {};
    Answer answer;
    const Channel channel = openChannel(servers);
    if (!channel)
        return {};
    ares_addrinfo_hints hints{};
    hints.ai_family = family;
    ares_getaddrinfo(channel.get(), name.c_str(), nullptr, &hints, handleAnswer, &answer);
    while (!answer.complete && !deadline.passed() && !taskStopRequested() &&
           !(cancellation && cancellation->requested()))
        processEvents(channel.get(), deadline, cancellation);
    if (!answer.complete)
        ares_cancel(channel.get());
    if (noResponse)
        *noResponse =
            answer.status == ARES_ETIMEOUT || answer.status == ARES_ECONNREFUSED || answer.status == ARES_ECANCELLED;
    return answer.addresses;
}

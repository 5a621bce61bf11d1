// The functions of server lists that use the network. They do not lock the list while they wait for a reply.
#include <sys/socket.h>

#include <algorithm>
#include <mutex>

#include "core/net/ipMode.h"
#include "core/text/characterClass.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/data/store/settingText.h"
#include "manager/data/store/settingTraces.h"
#include "platform/console/console.h"
#include "platform/network/nameResolver.h"
#include "platform/network/ping.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int MAX_LOOKUPS = 76;
constexpr auto LOOKUP_TIMEOUT = 10s;

void setIPv4(Server& server, uint32_t address) {
    server.ip = address;
    server.ipStr = ipv4Text(address);
    server.ip6Address = ipv4_to_mapped_ipv6(address);
    server.ip6Str = ipv6Text(server.ip6Address);
}

void setIPv6(Server& server, const IPv6Bytes& address) {
    server.ip = 0;
    server.ipStr.clear();
    server.ip6Address = address;
    server.ip6Str = ipv6Text(address);
}

void clearAddresses(Server& server) {
    if (stackConfiguredTo == IP_MODE_IPV4) {
        traceStore(1, "\n CServerList::resolveDNS() getaddrinfo in IPv4 mode failed\n");
        setIPv4(server, 0);
    } else if (stackConfiguredTo == IP_MODE_IPV6) {
        traceStore(1, "\n CServerList::resolveDNS() getaddrinfo in Ipv6 mode failed\n");
        setIPv6(server, {});
    } else {
        server = {.name = server.name};
    }
}

int familyToAsk() {
    switch (stackConfiguredTo) {
        case IP_MODE_IPV4:
            return AF_INET;
        case IP_MODE_IPV6:
            return AF_INET6;
        default:
            return AF_UNSPEC;
    }
}

// Name servers may return the addresses of a name in a different order each time.
bool isAmong(const std::vector<std::string>& addresses, const Server& server) {
    return std::ranges::count(addresses, server.ip != 0 ? server.ipStr : server.ip6Str) > 0;
}

// Stores one of the addresses. If the phone uses both IPv4 and IPv6, that is the first address of the preferred
// version, or the last address of the other version if there is none.
void storeAddresses(Server& server, const std::vector<std::string>& addresses, bool preferIPv4) {
    if (addresses.empty())
        clearAddresses(server);
    for (const std::string& address : addresses) {
        auto ipv4 = parseIPv4(address);
        if (ipv4)
            setIPv4(server, *ipv4);
        else if (auto ipv6 = parseIPv6(address))
            setIPv6(server, *ipv6);
        if (stackConfiguredTo != IP_MODE_DUAL || ipv4.has_value() == preferIPv4)
            return;
    }
}

}  // namespace

bool CServerList::isHostName(std::string_view text) {
    return std::ranges::all_of(text,
                               [](char c) { return isAsciiAlnum(c) || c == '-' || c == '.' || c == ',' || c == '"'; });
}

bool CServerList::resolveDNS(Deadline deadline, Names names) {
    constexpr uint16_t IPPREF_IPV4 = 4;
    bool preferIPv4 = setting<eDATA_IPPREF>() == IPPREF_IPV4;
    for (int position = 1; position <= MAX_LOOKUPS; ++position) {
        Entry server = getNth(position);
        if (!server || deadline.passed())
            return true;
        if (server->name.empty() || (server->hasAddress() && names != Names::ALL) || !isHostName(server->name))
            continue;
        traceStore(1, "\n CServerList::resolveDNS() server to query = %s \n", server->name.c_str());
        const std::vector<std::string> addresses =
            resolveName(server->name, familyToAsk(), earlier(deadline, LOOKUP_TIMEOUT));
        if (server->hasAddress() && (addresses.empty() || isAmong(addresses, *server)))
            continue;  // the address is still valid, or no name server has replied
        Server resolved = *server;
        storeAddresses(resolved, addresses, preferIPv4);
        replace(position, resolved);
        if (storeDebugLevel > 0) {
            printLine("\n CServerList::resolveDNS() After Resolution:");
            printServer(getNth(position));
        }
    }
    traceStore(1, "\n CServerList::resolveDNS() DNS ERROR:Too Many servers in list.Possible getSize() malfunction\n");
    return true;
}

// Another task may have changed the list while this one waited for the name server.
void CServerList::replace(int position, const Server& resolved) {
    std::lock_guard lock(m_mutex);
    Entry current = getNth(position);
    if (current && current->name == resolved.name)
        m_servers[position - 1] = std::make_shared<const Server>(resolved);
}

uint32_t CServerList::findReachable() {
    constexpr int ATTEMPTS = 2;
    std::unique_lock lock(m_mutex);
    std::vector<Entry> servers = m_servers;
    Entry current = inUse();
    if (current)
        std::ranges::rotate(servers, servers.begin() + m_inUsePosition);
    lock.unlock();

    for (const Entry& server : servers) {
        if (server == current || server->ip == 0)
            continue;
        for (int attempt = 0; attempt < ATTEMPTS; ++attempt) {
            if (pingHost(ipv4Text(server->ip), 1s) && setInUseByIPv4(server->ip))
                return server->ip;
        }
    }
    return 0;
}

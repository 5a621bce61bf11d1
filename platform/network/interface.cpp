#include "platform/network/interface.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <linux/if_vlan.h>
#include <linux/sockios.h>
#include <net/if.h>
#include <net/route.h>
#include <netinet/in.h>
#include <sys/ioctl.h>

#include <cerrno>
#include <cstring>
#include <memory>
#include <mutex>

#include "platform/console/console.h"
#include "platform/host/host.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/network/socket.h"
#include "platform/tasks/mutex.h"

namespace {

Mutex nameMutex;

std::string& currentName() {
    static NeverDestroyed<std::string> name(host().interface());
    return *name;
}

ifreq requestFor(const std::string& interface) {
    ifreq request{};
    interface.copy(request.ifr_name, IFNAMSIZ - 1);
    return request;
}

bool setAddress(int socket, const std::string& interface, unsigned long what, uint32_t address) {
    ifreq request = requestFor(interface);
    request.ifr_addr = *SocketAddress::ofIPv4(address).data();
    return host().changeInterface(socket, what, &request) == 0;
}

void deleteDefaultRoute(int socket) {
    rtentry route{};
    route.rt_dst = *SocketAddress::ofIPv4(0).data();
    route.rt_genmask = *SocketAddress::ofIPv4(0).data();
    if (host().changeInterface(socket, SIOCDELRT, &route) != 0 && errno != ESRCH)  // ESRCH: there was no such route
        std::perror("Call to 'ioctl' SIOCDELRT failed.");
}

std::array<uint8_t, 16> bytesOf(const sockaddr* address) {
    std::array<uint8_t, 16> bytes{};
    if (address && address->sa_family == AF_INET)
        std::memcpy(bytes.data(), &reinterpret_cast<const sockaddr_in*>(address)->sin_addr, 4);
    else if (address && address->sa_family == AF_INET6)
        std::memcpy(bytes.data(), &reinterpret_cast<const sockaddr_in6*>(address)->sin6_addr, 16);
    return bytes;
}

// The kernel's in6_ifreq, whose header conflicts with those of the C library.
struct IPv6Request {
    in6_addr address;
    uint32_t prefixLength;
    int interfaceIndex;
};

int changeIPv6(unsigned long action, const std::string& address) {
    IPv6Request request{};
    if (inet_pton(AF_INET6, address.c_str(), &request.address) != 1)
        return -1;
    request.prefixLength = 64;
    request.interfaceIndex = static_cast<int>(if_nametoindex(networkInterfaceName().c_str()));
    const Descriptor socket = openSocket(AF_INET6, SOCK_DGRAM);
    return socket && host().changeInterface(socket.get(), action, &request) == 0 ? 0 : -1;
}

}  // namespace

std::string networkInterfaceName() {
    std::lock_guard lock(nameMutex);
    return currentName();
}

void setNetworkInterfaceName(const std::string& name) {
    std::lock_guard lock(nameMutex);
    currentName() = name;
}

bool networkInterfaceIsVlan() {
    return networkInterfaceName() != host().interface();
}

std::vector<InterfaceAddress> interfaceAddresses(const std::string& interface) {
    ifaddrs* list = nullptr;
    if (getifaddrs(&list) != 0)
        return {};
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> owner(list, freeifaddrs);
    std::vector<InterfaceAddress> found;
    for (const ifaddrs* entry = list; entry; entry = entry->ifa_next) {
        if (!entry->ifa_addr || interface != entry->ifa_name)
            continue;
        const int family = entry->ifa_addr->sa_family;
        if (family != AF_INET && family != AF_INET6)
            continue;
        const uint32_t scope =
            family == AF_INET6 ? reinterpret_cast<const sockaddr_in6*>(entry->ifa_addr)->sin6_scope_id : 0;
        found.push_back({family, bytesOf(entry->ifa_addr), bytesOf(entry->ifa_netmask), scope});
    }
    return found;
}

void get_interface_mac(uint8_t (&address)[6]) {
    std::memset(address, 0, sizeof address);
    const Descriptor socket = openSocket(AF_INET, SOCK_DGRAM);
    if (!socket)
        return std::perror("socket");
    ifreq request = requestFor(networkInterfaceName());
    if (ioctl(socket.get(), SIOCGIFHWADDR, &request) != 0)
        return std::perror("ioctl");
    std::memcpy(address, request.ifr_hwaddr.sa_data, sizeof address);
}

int setPhoneIPaddr(const std::string& interface, uint32_t address, uint32_t netmask, DefaultRoute previous) {
    const Descriptor socket = openSocket(AF_INET, SOCK_STREAM);
    if (!socket) {
        std::perror("Socket failed");
        return 0;
    }
    if (previous == DefaultRoute::REMOVED)
        deleteDefaultRoute(socket.get());
    if (!setAddress(socket.get(), interface, SIOCSIFADDR, address)) {
        printLine("setPhoneIPaddr(): Error in setting IP Address.");
        return 0;
    }
    if (!setAddress(socket.get(), interface, SIOCSIFNETMASK, netmask)) {
        printLine("setPhoneIPaddr():Error in setting subnet mask");
        return 0;
    }
    ifreq request = requestFor(interface);
    if (ioctl(socket.get(), SIOCGIFFLAGS, &request) != 0) {
        printLine("setPhoneIPaddr(): Unable to get flags for Adaptor .");
        return 0;
    }
    if (request.ifr_flags & IFF_UP) {
        printLine("setPhoneIPaddr(): Adaptor '%s' is up", interface.c_str());
        return 1;
    }
    request.ifr_flags |= IFF_UP;
    return host().changeInterface(socket.get(), SIOCSIFFLAGS, &request) == 0;
}

int deleteIPv4Address(const std::string& interface) {
    const Descriptor socket = openSocket(AF_INET, SOCK_STREAM);
    if (!socket) {
        std::perror("\nError in open socket");
        return 0;
    }
    if (setAddress(socket.get(), interface, SIOCSIFADDR, 0))
        return 1;
    std::perror("\nError in deleting IP Address");
    return 0;
}

void clearIPv4Address() {
    deleteIPv4Address(networkInterfaceName());
}

int addInterfaceIPv6(const std::string& address) {
    return changeIPv6(SIOCSIFADDR, address);
}

int removeInterfaceIPv6(const std::string& address) {
    return changeIPv6(SIOCDIFADDR, address);
}

int mapVlanPriority(int socket, int priority) {
    vlan_ioctl_args request{};
    request.cmd = SET_VLAN_EGRESS_PRIORITY_CMD;
    networkInterfaceName().copy(request.device1, sizeof request.device1 - 1);
    request.u.skb_priority = priority;
    request.vlan_qos = static_cast<short>(priority);
    return host().changeInterface(socket, SIOCSIFVLAN, &request);
}

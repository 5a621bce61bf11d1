/*
 * Reads the IPv4 default routes from the kernel's table and adds new ones by ioctl, and reads and
 * writes the name servers in resolv.conf. Reading uses the machine's own files directly, while
 * each change goes through host().
 */
#include "platform/network/routes.h"

#include <net/route.h>
#include <sys/ioctl.h>

#include <algorithm>
#include <fstream>
#include <sstream>

#include "platform/files/phonePath.h"
#include "platform/host/host.h"
#include "platform/network/socket.h"

std::vector<uint32_t> defaultRouters(const std::string& interface) {
    struct Route {
        int metric;
        uint32_t router;
    };
    std::vector<Route> routes;
    std::ifstream table("/proc/net/route");
    std::string line;
    while (std::getline(table, line)) {
        std::istringstream fields(line);
        std::string name;
        uint32_t destination = 0, router = 0, flags = 0, references = 0, uses = 0;
        int metric = 0;
        fields >> name >> std::hex >> destination >> router >> flags >> std::dec >> references >> uses >> metric;
        if (fields && name == interface && destination == 0 && (flags & RTF_GATEWAY))
            routes.push_back({metric, ntohl(router)});
    }
    // A lower metric is preferred. Routes with the same metric keep the order of the table.
    std::ranges::stable_sort(routes, {}, &Route::metric);
    std::vector<uint32_t> routers;
    for (const Route& route : routes)
        routers.push_back(route.router);
    return routers;
}

bool addDefaultRouter(const std::string& interface, uint32_t router) {
    const Descriptor socket = openSocket(AF_INET, SOCK_DGRAM);
    if (!socket)
        return false;
    std::string device = interface;
    rtentry route{};
    route.rt_dst = *SocketAddress::ofIPv4(0).data();
    route.rt_genmask = *SocketAddress::ofIPv4(0).data();
    route.rt_gateway = *SocketAddress::ofIPv4(router).data();
    route.rt_flags = RTF_UP | RTF_GATEWAY;
    // rt_dev is a pointer to non-const characters, so `device` must live until the call below.
    route.rt_dev = device.data();
    return host().changeInterface(socket.get(), SIOCADDRT, &route) == 0;
}

std::vector<std::string> machineNameServers() {
    std::vector<std::string> servers;
    std::ifstream file("/etc/resolv.conf");
    std::string line;
    while (std::getline(file, line)) {
        std::istringstream words(line);
        std::string key, address;
        if (words >> key >> address && key == "nameserver" && SocketAddress::of(address, 0))
            servers.push_back(address);
    }
    return servers;
}

bool setMachineNameServers(const std::vector<std::string>& addresses, const std::string& domain) {
    std::string text;
    // A line break in the domain could add a setting of its own to the file, so such a domain is
    // left out. The parameter is unsigned, since octets from 128 could otherwise be negative and
    // count as control characters.
    const bool isOneLine = std::ranges::none_of(domain, [](unsigned char character) { return character < ' '; });
    if (!domain.empty() && isOneLine)
        text += "search " + domain + "\n";
    for (const std::string& address : addresses)
        if (SocketAddress::of(address, 0))
            text += "nameserver " + address + "\n";
    return host().configure(phonePath("/etc/resolv.conf"), text);
}

#include "platform/network/routes.h"

#include <arpa/inet.h>
#include <net/route.h>
#include <sys/ioctl.h>

#include <algorithm>
#include <cstring>
#include <fstream>
#include <sstream>

#include "platform/host.h"
#include "platform/network/socket.h"

namespace {

sockaddr ipv4Socket(uint32_t address) {
    sockaddr_in ipv4{};
    ipv4.sin_family = AF_INET;
    ipv4.sin_addr.s_addr = htonl(address);
    sockaddr result;
    std::memcpy(&result, &ipv4, sizeof result);
    return result;
}

bool isAddress(const std::string& text) {
    in6_addr address;
    const std::string withoutScope = text.substr(0, text.find('%'));
    return inet_pton(AF_INET, text.c_str(), &address) == 1 || inet_pton(AF_INET6, withoutScope.c_str(), &address) == 1;
}

}  // namespace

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
    route.rt_dst = ipv4Socket(0);
    route.rt_genmask = ipv4Socket(0);
    route.rt_gateway = ipv4Socket(router);
    route.rt_flags = RTF_UP | RTF_GATEWAY;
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
        if (words >> key >> address && key == "nameserver" && isAddress(address))
            servers.push_back(address);
    }
    return servers;
}

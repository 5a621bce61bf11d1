#include "platform/network/ipv4Routes.h"

#include <arpa/inet.h>
#include <linux/rtnetlink.h>
#include <net/if.h>

#include <bit>
#include <cerrno>
#include <cstring>
#include <vector>

#include "platform/host/host.h"
#include "platform/network/interface.h"
#include "platform/octets/octetReader.h"

namespace {

// A netlink request: header, body and attributes.
class Request {
public:
    template <typename Body>
    Request(uint16_t type, uint16_t flags, const Body& body) : m_octets(NLMSG_HDRLEN) {
        m_header.nlmsg_type = type;
        m_header.nlmsg_flags = static_cast<uint16_t>(NLM_F_REQUEST | NLM_F_ACK | flags);
        append(&body, sizeof body);
    }

    Request& number(uint16_t type, uint32_t value) { return attribute(type, &value, sizeof value); }
    Request& address(uint16_t type, uint32_t value) { return value == 0 ? *this : number(type, htonl(value)); }
    Request& attribute(uint16_t type, const void* value, size_t size) {
        const rtattr header{static_cast<uint16_t>(RTA_LENGTH(size)), type};
        append(&header, sizeof header);
        append(value, size);
        return *this;
    }

    bool send() {
        m_header.nlmsg_len = static_cast<uint32_t>(m_octets.size());
        std::memcpy(m_octets.data(), &m_header, sizeof m_header);
        return host().changeRoutes(m_octets) == 0;
    }

private:
    void append(const void* part, size_t size) {
        const auto* octets = static_cast<const uint8_t*>(part);
        m_octets.insert(m_octets.end(), octets, octets + size);
        m_octets.resize(NLMSG_ALIGN(m_octets.size()));
    }

    nlmsghdr m_header{};
    std::vector<uint8_t> m_octets;
};

bool changeRoute(uint16_t type, uint16_t flags, const std::string& interface, const Ipv4Route& route) {
    rtmsg body{.rtm_family = AF_INET,
               .rtm_dst_len = static_cast<uint8_t>(std::popcount(route.netmask)),
               .rtm_table = RT_TABLE_MAIN,
               .rtm_protocol = RTPROT_STATIC,
               .rtm_scope = route.router == 0 ? uint8_t{RT_SCOPE_LINK} : uint8_t{RT_SCOPE_UNIVERSE},
               .rtm_type = RTN_UNICAST};
    if (type == RTM_DELROUTE) {
        body.rtm_protocol = RTPROT_UNSPEC;
        body.rtm_scope = RT_SCOPE_NOWHERE;
    }
    Request request(type, flags, body);
    request.address(RTA_DST, route.network).address(RTA_GATEWAY, route.router).address(RTA_PREFSRC, route.source);
    request.number(RTA_OIF, if_nametoindex(interface.c_str()));
    if (route.mtu != 0) {
        struct {
            rtattr header{RTA_LENGTH(sizeof(uint32_t)), RTAX_MTU};
            uint32_t value = 0;
        } metrics;
        metrics.value = route.mtu;
        request.attribute(RTA_METRICS, &metrics, sizeof metrics);
    }
    return request.send();
}

bool changeAddress(uint16_t type, uint16_t flags, const std::string& interface, uint32_t address) {
    const ifaddrmsg body{.ifa_family = AF_INET,
                         .ifa_prefixlen = 32,
                         .ifa_scope = RT_SCOPE_UNIVERSE,
                         .ifa_index = if_nametoindex(interface.c_str())};
    return Request(type, flags, body).address(IFA_LOCAL, address).send();
}

}  // namespace

bool setIPv4Route(const std::string& interface, const Ipv4Route& route) {
    return changeRoute(RTM_NEWROUTE, NLM_F_CREATE | NLM_F_REPLACE, interface, route);
}

bool deleteIPv4Route(const std::string& interface, const Ipv4Route& route) {
    return changeRoute(RTM_DELROUTE, 0, interface, route);
}

bool addIPv4Address(const std::string& interface, uint32_t address) {
    return changeAddress(RTM_NEWADDR, NLM_F_CREATE | NLM_F_EXCL, interface, address) || errno == EEXIST;
}

bool removeIPv4Address(const std::string& interface, uint32_t address) {
    return changeAddress(RTM_DELADDR, 0, interface, address);
}

void removeIPv4Addresses(const std::string& interface) {
    for (const InterfaceAddress& own : interfaceAddresses(interface))
        if (own.family == AF_INET)
            removeIPv4Address(interface, OctetReader(own.address).u32());
}

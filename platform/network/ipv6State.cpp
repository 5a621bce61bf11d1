#include "platform/network/ipv6State.h"

#include <linux/if_addr.h>
#include <linux/if_link.h>
#include <linux/rtnetlink.h>
#include <net/if.h>
#include <sys/socket.h>

#include <charconv>
#include <cstring>
#include <fstream>
#include <span>
#include <sstream>

#include "platform/network/socket.h"

namespace {

using Address = std::array<uint8_t, 16>;
using Bytes = std::span<const uint8_t>;

// Parses an address from the kernel's tables, which write it as 32 hexadecimal digits.
Address addressOf(const std::string& digits) {
    Address address{};
    for (size_t at = 0; at < address.size() && 2 * at + 1 < digits.size(); ++at)
        std::from_chars(&digits[2 * at], &digits[2 * at] + 2, address[at], 16);
    return address;
}

OwnIPv6Address::State stateOf(unsigned flags) {
    if (flags & IFA_F_DADFAILED)
        return OwnIPv6Address::DUPLICATE;
    return flags & IFA_F_TENTATIVE ? OwnIPv6Address::TENTATIVE : OwnIPv6Address::USABLE;
}

// Returns the value of an attribute in a list, or an empty span if the list does not have it.
Bytes attributeOf(Bytes attributes, int type) {
    for (rtattr header; attributes.size() >= sizeof header;) {
        std::memcpy(&header, attributes.data(), sizeof header);
        if (header.rta_len < sizeof header || header.rta_len > attributes.size())
            break;
        if ((header.rta_type & NLA_TYPE_MASK) == type)
            return attributes.subspan(sizeof header, header.rta_len - sizeof header);
        attributes = attributes.subspan(std::min<size_t>(RTA_ALIGN(header.rta_len), attributes.size()));
    }
    return {};
}

// Returns an empty list if there is no such interface.
std::vector<uint8_t> linkAttributes(const std::string& interface) {
    struct {
        nlmsghdr header;
        ifinfomsg link;
    } message{};
    message.header = {.nlmsg_len = sizeof message, .nlmsg_type = RTM_GETLINK, .nlmsg_flags = NLM_F_REQUEST};
    message.link.ifi_index = static_cast<int>(if_nametoindex(interface.c_str()));
    const Descriptor kernel = openSocket(AF_NETLINK, SOCK_RAW, NETLINK_ROUTE);
    if (!kernel || send(kernel.get(), &message, sizeof message, 0) == -1)
        return {};
    std::array<uint8_t, 8192> answer;
    const ssize_t length = recv(kernel.get(), answer.data(), answer.size(), MSG_DONTWAIT);
    if (length < static_cast<ssize_t>(sizeof message))
        return {};
    std::memcpy(&message, answer.data(), sizeof message);
    if (message.header.nlmsg_type != RTM_NEWLINK)
        return {};
    return {answer.begin() + sizeof message, answer.begin() + length};
}

}  // namespace

std::vector<OwnIPv6Address> ownIPv6Addresses(const std::string& interface) {
    constexpr unsigned LINK_LOCAL_SCOPE = 0x20;
    std::vector<OwnIPv6Address> addresses;
    std::ifstream table("/proc/net/if_inet6");
    std::string digits, name;
    for (unsigned index, prefix, scope, flags;
         table >> digits >> std::hex >> index >> prefix >> scope >> flags >> name;)
        if (name == interface)
            addresses.push_back({addressOf(digits), static_cast<int>(prefix), scope == LINK_LOCAL_SCOPE, stateOf(flags),
                                 (flags & IFA_F_DEPRECATED) != 0});
    return addresses;
}

std::optional<Address> defaultRouterIPv6(const std::string& interface) {
    std::ifstream table("/proc/net/ipv6_route");
    for (std::string line; std::getline(table, line);) {
        std::istringstream fields(line);
        std::string prefixLength, router, name, other;
        fields >> other >> prefixLength >> other >> other >> router >> other >> other >> other >> other >> name;
        if (name == interface && prefixLength == "00" && addressOf(router) != Address{})
            return addressOf(router);
    }
    return std::nullopt;
}

Dhcp6Offer announcedDhcp6Offer(const std::string& interface) {
    // The kernel has no public header for these.
    constexpr uint32_t RECEIVED_ADVERTISEMENT = 0x20, MANAGED_ADDRESSES = 0x40, OTHER_INFORMATION = 0x80;
    const std::vector<uint8_t> link = linkAttributes(interface);
    const Bytes value = attributeOf(attributeOf(attributeOf(link, IFLA_AF_SPEC), AF_INET6), IFLA_INET6_FLAGS);
    uint32_t flags = 0;
    if (value.size() == sizeof flags)
        std::memcpy(&flags, value.data(), sizeof flags);
    if (!(flags & RECEIVED_ADVERTISEMENT))
        return Dhcp6Offer::nothing;
    if (flags & MANAGED_ADDRESSES)
        return Dhcp6Offer::address;
    return flags & OTHER_INFORMATION ? Dhcp6Offer::information : Dhcp6Offer::nothing;
}

#include "platform/network/linkSocket.h"

#include <arpa/inet.h>
#include <linux/if_packet.h>
#include <net/if.h>
#include <sys/socket.h>

#include <algorithm>
#include <cerrno>

#include "platform/host/host.h"

namespace {

constexpr size_t HEADER_BYTES = 14;  // two MAC addresses and the EtherType

}  // namespace

Descriptor openLinkSocket(const std::string& interface, EtherType protocol, const MacAddress& group) {
    if (!host().ownsNetwork()) {
        errno = EPERM;
        return {};
    }
    sockaddr_ll address{};
    address.sll_family = AF_PACKET;
    address.sll_protocol = htons(static_cast<uint16_t>(protocol));
    address.sll_ifindex = static_cast<int>(if_nametoindex(interface.c_str()));
    packet_mreq membership{};
    membership.mr_ifindex = address.sll_ifindex;
    membership.mr_type = PACKET_MR_MULTICAST;
    membership.mr_alen = group.size();
    std::ranges::copy(group, membership.mr_address);

    // Without a protocol, the socket receives nothing until it is bound to its interface.
    Descriptor opened(socket(AF_PACKET, SOCK_RAW | SOCK_CLOEXEC, 0));
    if (address.sll_ifindex == 0 || !opened ||
        bind(opened.get(), reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0 ||
        setsockopt(opened.get(), SOL_PACKET, PACKET_ADD_MEMBERSHIP, &membership, sizeof membership) != 0)
        return {};
    return opened;
}

std::vector<uint8_t> linkFrame(const MacAddress& destination, const MacAddress& source, EtherType protocol,
                               std::span<const uint8_t> content) {
    std::vector<uint8_t> frame(destination.begin(), destination.end());
    frame.insert(frame.end(), source.begin(), source.end());
    const auto number = static_cast<uint16_t>(protocol);
    frame.push_back(static_cast<uint8_t>(number >> 8));
    frame.push_back(static_cast<uint8_t>(number));
    frame.insert(frame.end(), content.begin(), content.end());
    return frame;
}

std::span<const uint8_t> linkFrameContent(std::span<const uint8_t> frame) {
    return frame.size() > HEADER_BYTES ? frame.subspan(HEADER_BYTES) : std::span<const uint8_t>();
}

#include "platform/network/addressProbe.h"

#include <algorithm>
#include <iterator>

#include "platform/network/interface.h"
#include "platform/network/linkSocket.h"
#include "platform/network/socket.h"
#include "platform/tasks/deadline.h"
#include "platform/tasks/taskLib.h"

namespace {

using Ipv4Bytes = std::array<uint8_t, 4>;

// An ARP probe (RFC 5227). It has no sender IPv4 address, so that other machines do not store a wrong ARP entry.
std::vector<uint8_t> arpProbe(const MacAddress& own, const Ipv4Bytes& address) {
    std::vector<uint8_t> content{0, 1, 8, 0, 6, 4, 0, 1};  // Ethernet, IPv4, address lengths, request
    std::ranges::copy(own, std::back_inserter(content));
    content.resize(content.size() + 4 + 6);  // no sender IPv4 address, unknown target MAC address
    std::ranges::copy(address, std::back_inserter(content));
    return linkFrame(BROADCAST, own, EtherType::Arp, content);
}

bool comesFrom(std::span<const uint8_t> frame, const Ipv4Bytes& address) {
    constexpr size_t SENDER = 14;
    const auto content = linkFrameContent(frame);
    return content.size() >= SENDER + 4 && std::ranges::equal(content.subspan(SENDER, 4), address);
}

bool waitForReply(int socket, const Ipv4Bytes& address, const Deadline& deadline) {
    while (!deadline.passed()) {
        if (waitReadable(socket, 250ms) != 1)
            return false;
        uint8_t frame[128];
        const ssize_t length = read(socket, frame, sizeof frame);
        if (length > 0 && comesFrom({frame, static_cast<size_t>(length)}, address))
            return true;
    }
    return false;
}

}  // namespace

bool addressIsTaken(const std::string& interface, uint32_t address) {
    const Descriptor socket = openLinkSocket(interface, EtherType::Arp, BROADCAST);
    uint8_t hardware[6];
    get_interface_mac(hardware);
    const Ipv4Bytes wanted{uint8_t(address >> 24), uint8_t(address >> 16), uint8_t(address >> 8), uint8_t(address)};
    const std::vector<uint8_t> frame = arpProbe(std::to_array(hardware), wanted);
    for (int attempt = 0; socket && attempt < 2; ++attempt)
        if (write(socket.get(), frame.data(), frame.size()) != -1 &&
            waitForReply(socket.get(), wanted, Deadline::in(std::chrono::milliseconds(250))))
            return true;
    return false;
}

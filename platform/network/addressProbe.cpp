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

// Asks which machine has the address. The question does not name the phone as its owner, so no machine learns a wrong
// one.
std::vector<uint8_t> question(const MacAddress& own, const Ipv4Bytes& address) {
    std::vector<uint8_t> content{0, 1, 8, 0, 6, 4, 0, 1};  // Ethernet, IPv4, their lengths, a question
    std::ranges::copy(own, std::back_inserter(content));
    content.resize(content.size() + 4 + 6);  // nobody's IPv4 address, an unknown hardware address
    std::ranges::copy(address, std::back_inserter(content));
    return linkFrame(EVERYBODY, own, EtherType::Arp, content);
}

bool comesFrom(std::span<const uint8_t> frame, const Ipv4Bytes& address) {
    constexpr size_t SENDER = 14;
    const auto content = linkFrameContent(frame);
    return content.size() >= SENDER + 4 && std::ranges::equal(content.subspan(SENDER, 4), address);
}

bool isAnswered(int socket, const Ipv4Bytes& address, const Deadline& deadline) {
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
    const Descriptor socket = openLinkSocket(interface, EtherType::Arp, EVERYBODY);
    uint8_t hardware[6];
    get_interface_mac(hardware);
    const Ipv4Bytes wanted{uint8_t(address >> 24), uint8_t(address >> 16), uint8_t(address >> 8), uint8_t(address)};
    const std::vector<uint8_t> frame = question(std::to_array(hardware), wanted);
    for (int attempt = 0; socket && attempt < 2; ++attempt)
        if (write(socket.get(), frame.data(), frame.size()) != -1 &&
            isAnswered(socket.get(), wanted, Deadline::in(std::chrono::milliseconds(250))))
            return true;
    return false;
}

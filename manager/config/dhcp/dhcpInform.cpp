#include "manager/config/dhcp/dhcpInform.h"

#include <sys/socket.h>

#include <algorithm>
#include <map>
#include <random>
#include <vector>

#include "manager/config/dhcp/dhcpLease.h"
#include "platform/network/interface.h"
#include "platform/network/socket.h"
#include "platform/tasks/deadline.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr uint16_t SERVER_PORT = 67, CLIENT_PORT = 68;
enum Offset : size_t { OPERATION = 0, XID = 4, CIADDR = 12, CHADDR = 28, COOKIE = 236, OPTIONS = 240 };
enum Operation : uint8_t { BOOTREQUEST = 1, BOOTREPLY = 2 };
enum Option : uint8_t { PAD = 0, MESSAGE_TYPE = 53, PARAMETER_REQUEST_LIST = 55, END = 255 };
enum MessageType : uint8_t { DHCPACK = 5, DHCPINFORM = 8 };
constexpr uint32_t MAGIC_COOKIE = 0x63825363;

using Message = std::vector<uint8_t>;

std::array<uint8_t, 4> bytesOf(uint32_t number) {
    return {uint8_t(number >> 24), uint8_t(number >> 16), uint8_t(number >> 8), uint8_t(number)};
}

Message informMessage(uint32_t transaction, uint32_t ownAddress, int siteOption) {
    constexpr size_t MIN_LENGTH = 300;
    constexpr uint8_t ETHERNET = 1;
    uint8_t hardware[6];
    get_interface_mac(hardware);
    Message message(MIN_LENGTH);
    const auto put = [&](Offset offset, const auto& bytes) { std::ranges::copy(bytes, message.begin() + offset); };
    put(OPERATION, Message{BOOTREQUEST, ETHERNET, sizeof hardware});
    put(XID, bytesOf(transaction));
    put(CIADDR, bytesOf(ownAddress));
    put(CHADDR, hardware);
    put(COOKIE, bytesOf(MAGIC_COOKIE));
    put(OPTIONS,
        Message{MESSAGE_TYPE, 1, DHCPINFORM, PARAMETER_REQUEST_LIST, 2, DHCP_VENDOR_OPTION, uint8_t(siteOption), END});
    return message;
}

// Returns the options of a message by number. The parts of a long option are joined.
std::map<int, Message> optionsOf(std::span<const uint8_t> rest) {
    std::map<int, Message> options;
    while (!rest.empty() && rest[0] != END) {
        if (rest[0] == PAD) {
            rest = rest.subspan(1);
            continue;
        }
        if (rest.size() < 2 || rest[1] > rest.size() - 2)
            break;
        std::ranges::copy(rest.subspan(2, rest[1]), std::back_inserter(options[rest[0]]));
        rest = rest.subspan(2 + rest[1]);
    }
    return options;
}

// The DHCP client program may be using the same port. The socket is connected so that it only receives packets from
// `server`, and takes none from the client program.
Descriptor openSocketTo(uint32_t server) {
    Descriptor socket = openSocket(AF_INET, SOCK_DGRAM);
    const int on = 1;
    const bool opened = socket && setsockopt(socket.get(), SOL_SOCKET, SO_REUSEADDR, &on, sizeof on) == 0 &&
                        bindSocket(socket.get(), SocketAddress::any(AF_INET, CLIENT_PORT)) == 0 &&
                        connectSocket(socket.get(), SocketAddress::ofIPv4(server, SERVER_PORT), NO_WAIT) == 0;
    return opened ? std::move(socket) : Descriptor();
}

}  // namespace

std::optional<DhcpInformation> readDhcpInformation(std::span<const uint8_t> message, uint32_t transaction,
                                                   int siteOption) {
    const auto holds = [&](Offset offset, uint32_t number) {
        return std::ranges::equal(message.subspan(offset, sizeof number), bytesOf(number));
    };
    if (message.size() < OPTIONS || message[OPERATION] != BOOTREPLY || !holds(XID, transaction) ||
        !holds(COOKIE, MAGIC_COOKIE))
        return std::nullopt;
    auto options = optionsOf(message.subspan(OPTIONS));
    if (options[MESSAGE_TYPE] != Message{DHCPACK})
        return std::nullopt;
    return DhcpInformation{optionText(options[siteOption]), optionText(options[DHCP_VENDOR_OPTION])};
}

std::optional<DhcpInformation> requestDhcpInformation(uint32_t server, uint32_t ownAddress, int siteOption,
                                                      Deadline deadline) {
    const Descriptor socket = openSocketTo(server);
    const uint32_t transaction = std::random_device()();
    const Message request = informMessage(transaction, ownAddress, siteOption);
    Deadline nextTransmission = NO_WAIT;
    while (socket && !deadline.passed() && !taskStopRequested()) {
        if (nextTransmission.passed()) {
            send(socket.get(), request.data(), request.size(), 0);
            nextTransmission = Deadline::in(std::chrono::seconds(2));
        }
        waitReadable(socket.get(), 250ms);
        Message reply(1500);
        reply.resize(std::max<ssize_t>(recv(socket.get(), reply.data(), reply.size(), MSG_DONTWAIT), 0));
        if (const auto information = readDhcpInformation(reply, transaction, siteOption))
            return information;
    }
    return std::nullopt;
}

#include "manager/vpn/ike/transport/ikeTcp.h"

#include <gtest/gtest.h>

#include "platform/octets/octetWriter.h"
#include "tests/support/soon.h"

namespace {

constexpr uint32_t LOOPBACK = 0x7F000001;

Octets messageOf(uint32_t length) {
    OctetWriter message;
    message.zeros(24).u32(length);
    return message.zeros(length > 28 && length < 1000 ? length - 28 : 0).take();
}

// The messages follow each other without framing, so they may arrive joined or in pieces.
TEST(IkeTcp, PartsTheMessages) {
    Scheduler scheduler(Scheduler::Clock::now, [] {});
    IkeTcp tcp(scheduler, LOOPBACK);
    std::vector<size_t> heard;
    const auto receive = [&] {
        scheduler.runDueSteps();
        tcp.receive([&](const IkePath&, OctetView message) { heard.push_back(message.size()); });
    };
    const Descriptor listener = listenTcp(SocketAddress::ofIPv4(LOOPBACK));
    bool isOpen = false;
    tcp.open(*localAddressOf(listener.get()), [&](bool open) { isOpen = open; });
    TcpStream gateway(acceptTcp(listener.get(), 10s));
    ASSERT_TRUE(soon([&] { return receive(), isOpen; }));

    const auto send = [&](std::initializer_list<Octets> messages) {
        OctetWriter all;
        for (const Octets& message : messages)
            all.append(message);
        gateway.sendAll(all.view(), 10s);
    };
    send({messageOf(100), messageOf(200), messageOf(28)});
    EXPECT_TRUE(soon([&] { return receive(), heard == std::vector<size_t>{100, 200, 28}; }));

    const Octets whole = messageOf(300);
    const auto middle = whole.begin() + 20;
    send({Octets(whole.begin(), middle)});
    receive();
    send({Octets(middle, whole.end())});
    EXPECT_TRUE(soon([&] { return receive(), heard.back() == 300; }));

    send({messageOf(8193)});
    EXPECT_TRUE(soon([&] { return receive(), tcp.descriptor() == -1; })) << "nobody can find the next message";
    EXPECT_EQ(heard.size(), 4u);
}

TEST(IkeTcp, TellsWhenNobodyAnswers) {
    Scheduler scheduler(Scheduler::Clock::now, [] {});
    IkeTcp tcp(scheduler, LOOPBACK);
    std::optional<bool> isOpen;
    tcp.open(SocketAddress::ofIPv4(LOOPBACK, 1), [&](bool open) { isOpen = open; });
    EXPECT_TRUE(soon([&] { return scheduler.runDueSteps(), isOpen.has_value(); }));
    EXPECT_FALSE(*isOpen);
}

}  // namespace

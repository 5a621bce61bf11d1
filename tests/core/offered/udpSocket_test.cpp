#include "core/offered/net/udpSocket.h"

#include <gtest/gtest.h>
#include <netinet/in.h>

#include "core/net/ipMode.h"
#include "core/net/socketQoS.h"
#include "platform/network/interface.h"

namespace {

int option(int socket, int level, int name) {
    int value = -1;
    socklen_t size = sizeof value;
    getsockopt(socket, level, name, &value, &size);
    return value;
}

int portOf(const CUDPSocket& socket) {
    SocketAddress address;
    socklen_t size = SocketAddress::capacity();
    getsockname(socket.descriptor(), address.data(), &size);
    return address.port();
}

TEST(AudioSocket, GetsItsPriorityOnATaggedVlanOnly) {
    const auto priorityOn = [](const char* interface, bool (*tagged)()) {
        setNetworkInterfaceName(interface);
        framesAreTagged.bind(tagged);
        CUDPSocket socket;
        socket.Create();
        return option(socket.descriptor(), SOL_SOCKET, SO_PRIORITY);
    };
    EXPECT_EQ(priorityOn("lo.5", [] { return true; }), 6);
    EXPECT_NE(priorityOn("lo.5", [] { return false; }), 6);
    EXPECT_NE(priorityOn("lo", [] { return true; }), 6);
    framesAreTagged.bind(nullptr);
}

TEST(AudioSocket, IsMarkedAndTalksToItsPeer) {
    for (const IpMode mode : {IP_MODE_IPV4, IP_MODE_DUAL}) {
        stackConfiguredTo = mode;
        CUDPSocket a, b;
        ASSERT_NE(a.Create("127.0.0.1", 0), -1);
        ASSERT_NE(b.Create("127.0.0.1", 0), -1);
        EXPECT_EQ(option(a.descriptor(), IPPROTO_IP, IP_TOS), 46 << 2);
        if (mode == IP_MODE_DUAL) {
            EXPECT_EQ(option(a.descriptor(), IPPROTO_IPV6, IPV6_TCLASS), 46 << 2);
        }

        char text[8];
        EXPECT_EQ(a.Send("early", 5), -1);
        EXPECT_EQ(a.Connect("127.0.0.1", portOf(b)), 1);
        EXPECT_EQ(b.Connect("127.0.0.1", portOf(a)), 1);
        EXPECT_EQ(a.Send("hello", 5), 5);
        EXPECT_EQ(b.Receive(text, sizeof text), 5);
        b.SetRecvTimeout(0, 20000);
        EXPECT_EQ(b.Receive(text, sizeof text), -1);
        EXPECT_EQ(b.SetBlocking(false), 1);
        EXPECT_EQ(b.Receive(text, sizeof text), 0);
        EXPECT_EQ(a.Connect(nullptr, portOf(b)), -1);
    }
    stackConfiguredTo = IP_MODE_IPV4;
}

}  // namespace

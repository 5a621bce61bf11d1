#include "platform/network/socket.h"

#include <gtest/gtest.h>

#include <cstring>
#include <filesystem>

#include "platform/network/datagram.h"
#include "platform/network/localSocket.h"
#include "platform/network/nameResolver.h"
#include "platform/tasks/cancellation.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/temporaryRoot.h"

namespace {

SocketAddress boundAddress(const Descriptor& socket) {
    return localAddressOf(socket.get()).value();
}

TEST(Socket, OnAPcItReachesOnlyTheLoopbackInterface) {
    const Descriptor server = openSocket(AF_INET, SOCK_STREAM);
    ASSERT_EQ(bindSocket(server.get(), *SocketAddress::of("127.0.0.1", 0)), 0);
    ASSERT_EQ(listen(server.get(), 1), 0);
    const Descriptor near = openSocket(AF_INET, SOCK_STREAM);
    EXPECT_EQ(connectSocket(near.get(), boundAddress(server), 1s), 0);
    EXPECT_EQ(waitReadable(server.get(), 1s), 1);

    const Descriptor far = openSocket(AF_INET, SOCK_DGRAM);
    char interface[16] = "";
    socklen_t size = sizeof interface;
    getsockopt(far.get(), SOL_SOCKET, SO_BINDTODEVICE, interface, &size);
    EXPECT_STREQ(interface, "lo");
}

TEST(Socket, WaitingEndsWithItsTask) {
    const Descriptor socket = openSocket(AF_INET, SOCK_DGRAM);
    ASSERT_EQ(bindSocket(socket.get(), *SocketAddress::of("127.0.0.1", 0)), 0);
    EXPECT_EQ(waitReadable(socket.get(), 20ms), 0);
    int result = 0;
    const int task = taskSpawn("reader", 100, 0, 0, [&] { return result = waitReadable(socket.get(), WAIT_FOREVER); });
    taskDelete(task);
    EXPECT_EQ(taskJoin(task, 10s), 0);
    EXPECT_EQ(result, -1);
}

TEST(LocalSocket, WorksBelowALongPathAndReplacesAnOldSocketOnly) {
    const TemporaryRoot root;
    const auto directory = root.path() / std::string(120, 'd');
    std::filesystem::create_directory(directory);
    const std::string path = directory / "daemon_socket";
    { const Descriptor left = openLocalServer(path, SOCK_DGRAM); }
    const Descriptor server = openLocalServer(path, SOCK_DGRAM);
    ASSERT_TRUE(server);
    EXPECT_EQ(std::filesystem::status(path).permissions(), std::filesystem::perms(0600));
    const Descriptor client = connectLocalSocket(path, SOCK_DGRAM);
    ASSERT_EQ(send(client.get(), "hello", 5, 0), 5);
    char text[8];
    EXPECT_EQ(recv(server.get(), text, sizeof text, MSG_DONTWAIT), 5);

    std::filesystem::create_directory(directory / "other");
    EXPECT_FALSE(openLocalServer(directory / "other", SOCK_DGRAM));
    EXPECT_FALSE(connectLocalSocket(root.path() / "missing", SOCK_STREAM));
}

// Answers every IPv4 query with 10.1.2.3, and all others with no record.
int answerNameQueries(const Descriptor& server) {
    uint8_t packet[512];
    while (waitReadable(server.get(), WAIT_FOREVER) == 1) {
        SocketAddress from;
        socklen_t size = SocketAddress::capacity();
        size_t length = recvfrom(server.get(), packet, sizeof packet, 0, from.data(), &size);
        const size_t question = 12 + std::strlen(reinterpret_cast<char*>(packet) + 12) + 5;
        const bool ipv4 = packet[question - 3] == 1;
        length = question;
        const uint8_t flagsAndCounts[] = {0x81, 0x80, 0, 1, 0, ipv4, 0, 0, 0, 0};
        std::memcpy(packet + 2, flagsAndCounts, sizeof flagsAndCounts);
        const uint8_t record[] = {0xc0, 12, 0, 1, 0, 1, 0, 0, 0, 60, 0, 4, 10, 1, 2, 3};
        if (ipv4) {
            std::memcpy(packet + length, record, sizeof record);
            length += sizeof record;
        }
        sendto(server.get(), packet, length, 0, from.data(), size);
    }
    return 0;
}

TEST(NameResolver, AsksOnlyTheGivenServers) {
    const Descriptor server = openSocket(AF_INET, SOCK_DGRAM);
    ASSERT_EQ(bindSocket(server.get(), *SocketAddress::of("127.0.0.1", 0)), 0);
    const int task = taskSpawn("names", 100, 0, 0, [&] { return answerNameQueries(server); });
    const NameServers servers{{"127.0.0.1:" + std::to_string(boundAddress(server).port())}, "example.test"};

    using Texts = std::vector<std::string>;
    EXPECT_EQ(resolveName("callserver", AF_INET, 5s, servers), Texts{"10.1.2.3"});
    EXPECT_EQ(resolveName("callserver.example.test", AF_UNSPEC, 5s, servers), Texts{"10.1.2.3"});
    bool noResponse = true;
    EXPECT_EQ(resolveName("callserver", AF_INET6, 5s, servers, nullptr, &noResponse), Texts{});
    EXPECT_FALSE(noResponse);
    EXPECT_EQ(resolveName("2001:db8::1", AF_UNSPEC, 5s, servers), Texts{"2001:db8::1"});
    EXPECT_EQ(resolveName("callserver", AF_INET, 5s, {}), Texts{});
    taskDelete(task);
    taskJoin(task, WAIT_FOREVER);
    const uint32_t before = tickGet();
    EXPECT_EQ(resolveName("callserver", AF_INET, 200ms, servers), Texts{}) << "nobody answers any more";
    EXPECT_LT(tickGet() - before, 100u);
    const NameServers refusing{{"127.0.0.1:9"}};
    EXPECT_EQ(resolveName("callserver", AF_INET, 1h, refusing, nullptr, &noResponse), Texts{});
    EXPECT_TRUE(noResponse);
}

TEST(NameResolver, IsCalledOff) {
    const Descriptor silent = openUdpSocket(*SocketAddress::of("127.0.0.1", 0));
    const NameServers servers{{"127.0.0.1:" + std::to_string(boundAddress(silent).port())}};
    Cancellation cancellation;
    const int task = taskSpawn("asker", 100, 0, 0, [&] {
        return static_cast<int>(resolveName("callserver", AF_INET, 1h, servers, &cancellation).size());
    });
    ASSERT_EQ(waitReadable(silent.get(), 30s), 1);
    cancellation.request();
    EXPECT_EQ(taskJoin(task, 3s), 0) << "by itself it gives up after 4.5 s";
    taskJoin(task, WAIT_FOREVER);
}

TEST(Datagram, ComesWithItsSenderAndNeverCut) {
    const SocketAddress local = *SocketAddress::of("127.0.0.1", 0);
    const Descriptor sender = openUdpSocket(local);

    for (const Descriptor& receiver :
         {openUdpSocket(local), openMulticastReceiver(*SocketAddress::of("239.1.2.3", 0))}) {
        ASSERT_TRUE(sendDatagram(sender.get(), octetsOf("too long"), boundAddress(receiver)));
        ASSERT_TRUE(sendDatagram(sender.get(), octetsOf("fits"), boundAddress(receiver)));
        uint8_t buffer[4];
        const auto datagram = receiveDatagram(receiver.get(), buffer, 10s);
        ASSERT_TRUE(datagram);
        EXPECT_EQ(textOf(datagram->octets), "fits");
        EXPECT_EQ(datagram->sender, boundAddress(sender));
        EXPECT_FALSE(receiveDatagram(receiver.get(), buffer, 0s));
    }
}

TEST(DescriptorWait, SeesAQueueForAsLongAsItHoldsAMessage) {
    const int queue = msgQCreate(2);
    msgQSend(queue, 1, 0s);
    const std::vector watched{msgQDescriptor(queue)};
    msgQSend(queue, 2, 0s);
    std::any message;
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(waitAnyReadable(watched, 0s), watched);
        msgQReceive(queue, message, 0s);
    }
    EXPECT_EQ(waitAnyReadable(watched, 0s), std::vector<int>());
    msgQSend(queue, 3, 0s);
    EXPECT_EQ(waitAnyReadable(watched, 0s), watched);
    msgQDelete(queue);
}

}  // namespace

#include "tools/sound/poorEcho.h"

#include <cerrno>
#include <map>
#include <random>

#include "platform/network/datagram.h"

void servePoorEcho(const SocketAddress& own, double chanceOfLoss, std::chrono::milliseconds longestDelay) {
    constexpr size_t MAX_PACKET_LENGTH = 1500;
    const Descriptor socket = openUdpSocket(own);
    std::mt19937 chance(1);
    std::bernoulli_distribution isLost(chanceOfLoss);
    std::uniform_int_distribution<int64_t> delay(0, longestDelay.count());
    std::multimap<Deadline::Clock::time_point, std::vector<uint8_t>> underWay;
    SocketAddress phone;
    for (std::array<uint8_t, MAX_PACKET_LENGTH> buffer; socket;) {
        const Deadline next = underWay.empty() ? Deadline::never() : Deadline::at(underWay.begin()->first);
        if (const auto datagram = receiveDatagram(socket.get(), buffer, next)) {
            phone = datagram->sender;
            if (!isLost(chance))
                underWay.emplace(Deadline::Clock::now() + std::chrono::milliseconds(delay(chance)),
                                 std::vector(datagram->octets.begin(), datagram->octets.end()));
        } else if (errno == ETIMEDOUT) {
            sendDatagram(socket.get(), underWay.extract(underWay.begin()).mapped(), phone);
        } else {
            return;
        }
    }
}

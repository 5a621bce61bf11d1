#include "tools/sound/lossyEcho.h"

#include <cerrno>
#include <map>
#include <random>

#include "platform/network/datagram.h"

void serveLossyEcho(const SocketAddress& own, double lossRate, std::chrono::milliseconds maxDelay) {
    constexpr size_t MAX_PACKET_LENGTH = 1500;
    const Descriptor socket = openUdpSocket(own);
    std::mt19937 random(1);
    std::bernoulli_distribution isLost(lossRate);
    std::uniform_int_distribution<int64_t> delay(0, maxDelay.count());
    std::multimap<Deadline::Clock::time_point, std::vector<uint8_t>> delayed;
    SocketAddress phone;
    for (std::array<uint8_t, MAX_PACKET_LENGTH> buffer; socket;) {
        const Deadline next = delayed.empty() ? Deadline::never() : Deadline::at(delayed.begin()->first);
        if (const auto datagram = receiveDatagram(socket.get(), buffer, next)) {
            phone = datagram->sender;
            if (!isLost(random))
                delayed.emplace(Deadline::Clock::now() + std::chrono::milliseconds(delay(random)),
                                std::vector(datagram->octets.begin(), datagram->octets.end()));
        } else if (errno == ETIMEDOUT) {
            sendDatagram(socket.get(), delayed.extract(delayed.begin()).mapped(), phone);
        } else {
            return;
        }
    }
}

// Answers the packets by which somebody behind the gateway measures how good the way to the phone is.
//
// A request proves itself by a digest: first by one that both can make from the text QTESTSECRET and the phone's serial
// number, then by one that also takes the number which the phone has sent with its answer. Without that text nobody is
// answered.
#pragma once

#include <array>
#include <chrono>
#include <optional>
#include <vector>

#include "manager/vpn/packet/ipPacket.h"

class QualityResponder {
public:
    using Clock = std::chrono::steady_clock;
    using Digest = std::array<uint8_t, 20>;
    using Number = std::array<uint8_t, 8>;
    QualityResponder();

    static bool isRequest(const IpPacket& packet);
    // What goes back to the sender; none for who proves nothing, and beyond so many a second.
    std::optional<std::vector<uint8_t>> answerTo(OctetView request, bool isInCall,
                                                 Clock::time_point now = Clock::now());

    static Digest proof(const Number& number);  // 0 for those who do not know ours yet

private:
    bool isWithin(int limit, Clock::time_point now);

    Number m_number;
    Clock::time_point m_secondBegan{};
    int m_answered = 0;  // since then
};

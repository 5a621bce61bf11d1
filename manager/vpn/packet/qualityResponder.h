// Answers test packets from behind the gateway, with which an administrator measures the quality of the tunnel.
//
// Each request is authenticated by a digest. The digest of the first request is made from the setting QTESTSECRET and
// the phone's serial number. The phone's reply contains a nonce, which the digests of further requests include.
// If QTESTSECRET is empty, the phone does not reply.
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
    using Nonce = std::array<uint8_t, 8>;
    QualityResponder();

    // Returns true for a UDP packet with content to the port of the tests, unless QTESTSECRET is empty.
    static bool isRequest(const IpPacket& packet);
    // Takes the content of a packet for which isRequest() is true, and returns the content of the reply, or
    // std::nullopt if the request is invalid or there were too many within a second. During a call the phone answers at
    // most two requests per second, and only those that include the nonce. The reply then contains a mark for
    // the call.
    std::optional<std::vector<uint8_t>> answerTo(OctetView request, bool isInCall,
                                                 Clock::time_point now = Clock::now());

    static Digest requestDigest(const Nonce& nonce);  // the digest of a request; `nonce` is all zeros for the first one

private:
    bool admitRequest(int limit, Clock::time_point now);  // returns false if the limit for this second is reached

    Nonce m_nonce;
    Clock::time_point m_secondBegan{};
    int m_answered = 0;  // in this second
};

/*
 * Plays a peer that sends quality test requests to a QualityResponder at times the test chooses. A
 * first request with an empty nonce gets an answer that carries a nonce, and the later requests
 * must be built with that one. The secret has to be set before a request is built, as
 * requestDigest receives nothing but the nonce.
 */
#include "manager/vpn/packet/qualityResponder.h"

#include <gmock/gmock.h>

#include "manager/data/setting.h"

using namespace std::chrono_literals;

namespace {

std::vector<uint8_t> request(const QualityResponder::Nonce& nonce) {
    std::vector<uint8_t> octets(100);
    std::ranges::copy(QualityResponder::requestDigest(nonce), octets.begin());
    std::ranges::copy(nonce, octets.begin() + 20);
    return octets;
}

TEST(QualityResponder, answersOnlyWhoKnowsTheSecret) {
    setSetting<eDATA_QTESTSECRET>("secret");
    QualityResponder responder;
    const auto now = QualityResponder::Clock::now();
    std::vector<uint8_t> forged = request({});
    forged[3] ^= 1;
    EXPECT_FALSE(responder.answerTo(forged, false, now));
    const auto first = responder.answerTo(request({}), false, now);
    ASSERT_TRUE(first);

    QualityResponder::Nonce nonce;
    std::copy_n(first->begin() + 20, nonce.size(), nonce.begin());
    int answered = 0;
    // All 100 requests come at the same instant, and 60 are answered. Two seconds later the peer
    // gets answers again.
    for (int packets = 0; packets < 100; packets++)
        answered += responder.answerTo(request(nonce), false, now + 2s).has_value();
    EXPECT_EQ(answered, 60);
    EXPECT_FALSE(responder.answerTo(request({}), true, now + 4s));  // no new peers are accepted during a call
    EXPECT_EQ(responder.answerTo(request(nonce), true, now + 4s)->at(28), 0xFF);
    EXPECT_FALSE(responder.answerTo(std::vector<uint8_t>(31), false, now + 6s));
    setSetting<eDATA_QTESTSECRET>("");
}

}  // namespace

// Tests the encoding of call signalling messages, and the call state.
#include <gtest/gtest.h>

#include <map>

#include "platform/h323/q931/q931Call.h"
#include "platform/h323/q931/q931Coding.h"

namespace {
using Octets = std::vector<std::uint8_t>;

// Replaces the timers of the Q.931 library by a map, so that a test can see which timers run and
// let them expire by hand. No real time passes.
class Q931 : public testing::Test {
protected:
    Q931() {
        // The first function starts a timer and returns the key under which it is kept; the
        // library hands that key back to the second one to stop it. Keys count up from 1 and
        // aren't reused within a test.
        q931_init_library({[this](Q931Call&, std::uint32_t number, int seconds) {
                               running[++lastTimer] = {number, seconds};
                               return lastTimer;
                           },
                           [this](int timer) { running.erase(timer); }});
        EXPECT_TRUE(q931_init_call_object(call));
    }
    // The two functions hold a pointer to this fixture. They are replaced while its members still
    // exist, so the library can't call into a destroyed object later.
    ~Q931() override { q931_init_library({}); }

    // By default the message belongs to the current call and comes from the called side, which is
    // what the call accepts. Tests change one of the two to send something it has to ignore.
    Q931Indication receive(Q931Type type, std::uint16_t reference = Q931Call::CALL_REFERENCE, bool fromCalled = true) {
        return q931_proc_message(call, {.callReference = reference, .fromCalledSide = fromCalled, .type = type});
    }

    // The number identifies the timer to q931_timer_expired. It isn't the map key, which serves to
    // stop the timer.
    struct Timer {
        std::uint32_t number;
        int seconds;
    };
    std::map<int, Timer> running;
    int lastTimer = 0;
    Q931Call call;
    Q931Message message;
};

// Encodes a Setup, compares its first octets, parses it again and finally parses every shortened
// form of it.
TEST_F(Q931, MessagesSurviveTheJourney) {
    ASSERT_EQ(q931_user_request(call, Q931Request::SETUP, message), stackSuccess);
    q931_alloc_ie(Q931Element::DISPLAY, message) = {'H', 'i'};
    q931_alloc_ie(Q931Element::BEARER_CAPABILITY, message) = {0x80, 0x90, 0xA2};
    auto& setup = std::get<h225::Setup_UUIE>(message.userInformation->h323_uu_pdu.h323_message_body);
    setup.fastStart = {Octets(300, 0x5A)};  // makes the element longer than 255 octets

    Octets encoded;
    ASSERT_EQ(q931_build_message(message, encoded, 3072), stackSuccess);
    // Protocol discriminator 0x08, a call reference of two octets, 0x1234, and type 0x05 for
    // Setup. The bearer capability 0x04 precedes the display 0x28 although it was added later, so
    // elements are ordered by identifier. The user-user element 0x7E has a length of two octets,
    // whose first is 1 because it lies between 256 and 511.
    const Octets beginning = {0x08, 2, 0x12, 0x34, 0x05, 0x04, 3, 0x80, 0x90, 0xA2, 0x28, 2, 'H', 'i', 0x7E, 1};
    EXPECT_EQ(Octets(encoded.begin(), encoded.begin() + beginning.size()), beginning);
    // One octet too few must be refused. The same vector is parsed right after this, so the
    // refused attempt has to leave the earlier message in it.
    EXPECT_EQ(q931_build_message(message, encoded, encoded.size() - 1), stackUnencodable);

    Q931Message received;
    ASSERT_EQ(q931_parse_message(encoded, received), stackSuccess);
    EXPECT_EQ(received.callReference, Q931Call::CALL_REFERENCE);
    EXPECT_FALSE(received.fromCalledSide);
    EXPECT_EQ(received.type, Q931Type::SETUP);
    EXPECT_EQ(*q931_get_ie(Q931Element::DISPLAY, received), (Octets{'H', 'i'}));
    EXPECT_EQ(q931_get_ie(Q931Element::CAUSE, received), nullptr);
    const auto& body = std::get<h225::Setup_UUIE>(received.userInformation->h323_uu_pdu.h323_message_body);
    EXPECT_EQ(body.callIdentifier->guid, call.callIdentifier);
    EXPECT_EQ(body.fastStart, setup.fastStart);

    for (std::size_t length = 0; length < encoded.size(); ++length) {
        // A message may end after a whole element: the header takes 5 octets, the bearer
        // capability 2 + 3 more, up to 10, and the display 2 + 2, up to 14. A cut anywhere else
        // splits the header or an element and must fail.
        const bool betweenElements = length == 5 || length == 10 || length == 14;
        EXPECT_EQ(q931_parse_message(std::span(encoded).first(length), received) == stackSuccess, betweenElements)
            << length;
    }
}

TEST_F(Q931, ElementsOfOtherCodeSetsAreNotTakenForStandardOnes) {
    // The 0x92 is 0x12 with the top bit set. That bit marks a message from the called side, and
    // the call reference remains 0x1234.
    const Octets encoded = {0x08, 2,    0x92, 0x34, 0x5A,  //
                            0x9E, 0x28, 1,    'x',         // the next element is in code set 6, of the local network
                            0xA1,                          // an element of a single octet
                            0x28, 1,    'y',               // the display element
                            0x7E, 0,    2,    0x04, 'z',   // a user-user element that contains text
                            0x96, 0x08, 1,    0x90};       // switches to code set 6 for the rest of the message
    ASSERT_EQ(q931_parse_message(encoded, message), stackSuccess);
    EXPECT_TRUE(message.fromCalledSide);
    EXPECT_EQ(message.type, Q931Type::RELEASE_COMPLETE);
    // The display with 'x' was under the shift for a single element, so 'y' is the one that
    // counts. Likewise the 0x08 near the end isn't a cause, because the last shift stays in force.
    EXPECT_EQ(*q931_get_ie(Q931Element::DISPLAY, message), Octets{'y'});
    EXPECT_EQ(q931_get_ie(Q931Element::CAUSE, message), nullptr);
    EXPECT_FALSE(message.userInformation);
}

// Walks one call from idle to active and back, with messages in between that must not move it: one
// for another call, one from the wrong side and one that comes late.
TEST_F(Q931, TheCallFollowsItsMessages) {
    EXPECT_NE(q931_user_request(call, Q931Request::INFORMATION, message), stackSuccess) << "there is no call yet";
    ASSERT_EQ(q931_user_request(call, Q931Request::SETUP, message), stackSuccess);
    EXPECT_EQ(receive(Q931Type::CONNECT, 99), Q931Indication::NONE) << "another call";
    EXPECT_EQ(receive(Q931Type::CONNECT, Q931Call::CALL_REFERENCE, false), Q931Indication::NONE);
    EXPECT_EQ(call.state, Q931State::INITIATED);

    EXPECT_EQ(receive(Q931Type::ALERTING), Q931Indication::ALERTING);
    // The late message is still reported to the user, but the state stays at DELIVERED.
    EXPECT_EQ(receive(Q931Type::CALL_PROCEEDING), Q931Indication::CALL_PROCEEDING);
    EXPECT_EQ(call.state, Q931State::DELIVERED) << "a late message does not lead back";
    EXPECT_EQ(receive(Q931Type::CONNECT), Q931Indication::CONNECT);
    EXPECT_EQ(call.state, Q931State::ACTIVE);
    EXPECT_EQ(q931_user_request(call, Q931Request::INFORMATION, message), stackSuccess);
    EXPECT_EQ(receive(Q931Type::INFORMATION), Q931Indication::INFORMATION);
    // A type the call doesn't know is reported as UNKNOWN rather than dropped.
    EXPECT_EQ(receive(static_cast<Q931Type>(0x7D)), Q931Indication::UNKNOWN);

    EXPECT_EQ(receive(Q931Type::RELEASE_COMPLETE), Q931Indication::RELEASE_COMPLETE);
    receive(Q931Type::CONNECT);
    EXPECT_EQ(call.state, Q931State::IDLE) << "a call that is over does not come back";
}

TEST_F(Q931, TheServerHasItsTimeInEachState) {
    // The limits are set before the first request, because a timer takes its duration when it
    // starts.
    call.timeLimits = {.initiated = 20, .proceeding = 21, .delivered = 30};
    q931_user_request(call, Q931Request::SETUP, message);
    // Asking for the Setup twice must not leave two timers, or the call could time out on the one
    // that was forgotten.
    q931_user_request(call, Q931Request::SETUP, message);  // builds the message again
    ASSERT_EQ(running.size(), 1u);
    const std::uint32_t first = running.begin()->second.number;
    EXPECT_EQ(running.begin()->second.seconds, 20);

    receive(Q931Type::CALL_PROCEEDING);
    ASSERT_EQ(running.size(), 1u);
    EXPECT_EQ(running.begin()->second.seconds, 21);
    // A timer can expire at the moment it is being stopped, so its number may still arrive. The
    // call compares it with the current timer: the old number is ignored, and the current one is
    // accepted once, after which it is stale as well.
    EXPECT_FALSE(q931_timer_expired(call, first)) << "it had expired already when it was stopped";
    EXPECT_TRUE(q931_timer_expired(call, running.begin()->second.number));
    EXPECT_FALSE(q931_timer_expired(call, running.begin()->second.number));

    // The map doesn't notice an expiry, so the entry of the expired timer is removed by hand.
    // Whatever is in the map after the CONNECT would be newly started.
    running.clear();
    receive(Q931Type::CONNECT);
    EXPECT_TRUE(running.empty()) << "a call that is up may last";
}
}  // namespace

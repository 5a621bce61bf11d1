// Tests requests to the gatekeeper, which are retransmitted until they are answered or time out.
#include "platform/h323/ras/ras.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

namespace {

using testing::ElementsAre;

// A user of requests, whose timers run in simulated time.
class Owner : public RasUserServices {
public:
    // Keeps a reference to the context, which must outlive the owner because expire() calls into
    // it.
    explicit Owner(RasContext& context) : m_context(context) {}

    void startTimer(RasOpenRequest& request) override {
        types.push_back(request.messageType);
        // Raises the number of retries to allowedRetries but never lowers it, so with the default
        // 0 the library's own count stands.
        request.retriesLeft = std::max(request.retriesLeft, allowedRetries);
        // Timers are kept by cookie, so starting one again for the same request moves its due time
        // instead of adding a second timer.
        m_due[request.cookie] = now + request.timeout;
    }
    void stopTimer(const RasOpenRequest& request) override { m_due.erase(request.cookie); }
    std::size_t runningTimers() const { return m_due.size(); }

    // Advances the time until the next timer expires.
    RasResult expire() {
        // At least one timer must be running, since the result is dereferenced without a check.
        const auto next = std::ranges::min_element(m_due, {}, [](const auto& timer) { return timer.second; });
        const auto [cookie, due] = *next;
        // Cookie and due time were copied, so the entry can go before the library is told. The
        // order matters: a retransmission starts a timer under the same cookie, and erasing
        // afterwards would remove the new one.
        m_due.erase(next);
        now = due;
        RasResult result;
        EXPECT_EQ(ras_timer_expired(m_context, cookie, result), stackSuccess);
        return result;
    }

    unsigned now = 0;
    int allowedRetries = 0;
    std::vector<std::uint16_t> types;

private:
    RasContext& m_context;
    std::map<std::uint32_t, unsigned> m_due;
};

// The tests play both sides: send() issues a request as the phone does, receive() delivers a
// message as if from the gatekeeper, and owner.expire() lets time pass. What the library wants
// done comes back as flags in RasResult.
class Ras : public testing::Test {
protected:
    template <class Request>
    std::shared_ptr<h225::RasMessage> send(RasRequestCode code, std::uint16_t sequenceNumber, Request request) {
        // The library creates the request with its sequence number, and the test then puts its own
        // content into the same shared message. That overwrites the number too, so it is set in
        // the new content first; otherwise answers wouldn't match.
        RasResult result;
        EXPECT_EQ(ras_user_request(context, code, sequenceNumber, owner, result), stackSuccess);
        EXPECT_EQ(result.flags, rasSend);
        EXPECT_EQ(std::get<Request>(*result.request).requestSeqNum, sequenceNumber);
        request.requestSeqNum = sequenceNumber;
        *result.request = std::move(request);
        // Building is the first time the library sees the final content, so details such as the
        // timeToLive of a keep-alive take effect here and not in ras_user_request.
        build(*result.request);
        return result.request;
    }
    void build(const h225::RasMessage& message) {
        std::vector<std::uint8_t> octets;
        EXPECT_EQ(ras_build_message(context, message, octets), stackSuccess);
    }
    RasResult receive(const h225::RasMessage& message) {
        RasResult result;
        EXPECT_EQ(ras_proc_message(context, message, result), stackSuccess);
        return result;
    }

    // Has just enough content for the message to be encoded; send() fills in the sequence number.
    static h225::GatekeeperRequest discovery() {
        h225::GatekeeperRequest request;
        request.protocolIdentifier = {0, 0, 8, 2250, 0, 5};
        request.rasAddress = h225::IpAddress{{127, 0, 0, 1}, 49300};
        return request;
    }
    static h225::RegistrationRequest registration() {
        h225::RegistrationRequest request;
        request.protocolIdentifier = {0, 0, 8, 2250, 0, 5};
        return request;
    }

    RasContext context;
    Owner owner{context};
};

// With a timeout of 5 the request is repeated at 5 and 10 and given up at 15. That makes three
// timer starts, recorded as three times type 1, and two retransmissions.
TEST_F(Ras, ALostAnswerIsAskedForAgainOnTimeAndThenReported) {
    const auto request = send(RasRequestCode::gatekeeperRequest, 2, discovery());
    for (const unsigned time : {5u, 10u}) {
        const RasResult result = owner.expire();
        EXPECT_EQ(owner.now, time);
        EXPECT_EQ(result.flags, rasIndication | rasSend);
        EXPECT_EQ(result.indication, rasRetransmit);
        // A retransmission hands out the very same message object, so it keeps its sequence number
        // and an answer to any of the copies fits.
        EXPECT_EQ(result.request, request);
        build(*result.request);
        EXPECT_EQ(owner.runningTimers(), 1u);
    }
    const RasResult lost = owner.expire();
    EXPECT_EQ(owner.now, 15u);
    EXPECT_EQ(lost.flags, rasIndication | rasRelease);
    EXPECT_EQ(lost.indication, rasRetriesExhausted);
    EXPECT_EQ(lost.sequenceNumber, 2);
    EXPECT_EQ(lost.request, request);
    EXPECT_EQ(owner.runningTimers(), 0u);
    EXPECT_THAT(owner.types, ElementsAre(1, 1, 1));
    // Once given up, the request is forgotten, and an answer that arrives now causes no action at
    // all.
    EXPECT_EQ(receive(h225::GatekeeperConfirm{.requestSeqNum = 2}).flags, 0u);
}

// An answer must fit in both sequence number and type. The foreign messages fail in one of these,
// and the timer has to keep running after them.
TEST_F(Ras, OnlyTheRightAnswerEndsARequest) {
    const auto request = send(RasRequestCode::registrationRequest, 7, registration());
    for (const h225::RasMessage& foreign : {h225::RasMessage(h225::RegistrationConfirm{.requestSeqNum = 6}),
                                            h225::RasMessage(h225::GatekeeperConfirm{.requestSeqNum = 7}),
                                            h225::RasMessage(h225::RequestInProgress{.requestSeqNum = 8}),
                                            h225::RasMessage(h225::AdmissionReject{.requestSeqNum = 7})})
        EXPECT_EQ(receive(foreign).flags, 0u) << alternativeOf(foreign);
    EXPECT_EQ(owner.runningTimers(), 1u);

    const h225::RasMessage answer = h225::RegistrationReject{.requestSeqNum = 7};
    const RasResult result = receive(answer);
    EXPECT_EQ(result.flags, rasIndication | rasRelease);
    // Indications count the RAS messages from 1, while tshark counts them from 0. A registration
    // reject is 5 there and 6 here.
    EXPECT_EQ(result.indication, 6);
    EXPECT_EQ(result.request, request);
    EXPECT_EQ(owner.runningTimers(), 0u);
    EXPECT_EQ(receive(answer).flags, 0u);
}

// These messages are reported without an open request. The unregistration request, which tshark
// numbers 6, is indicated as 7, and the nonstandard message 23 as 24.
TEST_F(Ras, TheGatekeeperSpeaksUnasked) {
    for (const auto& [message, indication] :
         {std::pair{h225::RasMessage(h225::UnregistrationRequest{.requestSeqNum = 9}), 7},
          std::pair{h225::RasMessage(h225::NonStandardMessage{.requestSeqNum = 9}), 24},
          std::pair{h225::RasMessage(asn1::Alternative{22}), 22}}) {
        const RasResult result = receive(message);
        EXPECT_EQ(result.flags, rasIndication);
        EXPECT_EQ(result.indication, indication);
    }
}

TEST_F(Ras, ProgressGivesTheRequestNewTries) {
    send(RasRequestCode::registrationRequest, 3, registration());
    owner.expire();
    owner.expire();
    // Both retries are used up by now, so the next expiry would end the request. The progress
    // message is reported without rasRelease: the request stays open and has two tries again.
    const RasResult progress = receive(h225::RequestInProgress{.requestSeqNum = 3, .delay = 8000});
    EXPECT_EQ(progress.flags, rasIndication);
    EXPECT_EQ(progress.indication, 26);
    EXPECT_EQ(owner.expire().indication, rasRetransmit);
    owner.allowedRetries = 2;  // the user can also allow retries whenever a timer starts
    // This takes the second of the renewed tries. When its timer starts, startTimer raises the
    // count from 0 to 2, which allows the two retransmissions below before the request is given
    // up.
    EXPECT_EQ(owner.expire().indication, rasRetransmit);
    owner.allowedRetries = 0;
    EXPECT_EQ(owner.expire().indication, rasRetransmit);
    EXPECT_EQ(owner.expire().indication, rasRetransmit);
    EXPECT_EQ(owner.expire().indication, rasRetriesExhausted);
}

// The first retransmission is due after the 400 of timeToLive, instead of the 5 that a discovery
// waits.
TEST_F(Ras, AKeepAliveWaitsAsLongAsItsRegistrationLives) {
    h225::RegistrationRequest keepAlive = registration();
    keepAlive.keepAlive = true;
    keepAlive.timeToLive = 400;
    send(RasRequestCode::keepAlive, 3, keepAlive);
    EXPECT_EQ(owner.expire().indication, rasRetransmit);
    EXPECT_EQ(owner.now, 400u);
}

// Five keep-alives follow each other without an answer. The latest four stay known, so answers to
// 3 to 6 count and 2 is forgotten, but a single timer runs, for number 6.
TEST_F(Ras, AnAnswerOnItsWayStillCountsWhenTheRequestWasAskedAnew) {
    for (std::uint16_t number = 2; number <= 6; ++number)
        send(RasRequestCode::keepAlive, number, registration());
    EXPECT_EQ(owner.runningTimers(), 1u) << "only the last one is repeated";
    EXPECT_EQ(receive(h225::RequestInProgress{.requestSeqNum = 2}).flags, 0u) << "too long ago";
    EXPECT_EQ(receive(h225::RequestInProgress{.requestSeqNum = 3}).flags, rasIndication);
    EXPECT_EQ(receive(h225::RegistrationConfirm{.requestSeqNum = 4}).flags, rasIndication | rasRelease);
    // Number 4 has been answered, but it isn't the latest request, so there is nothing to take up
    // again. The timer of number 6 goes on.
    EXPECT_EQ(ras_refuse_answer(context, 4), stackUnknownRequest);
    EXPECT_EQ(owner.expire().sequenceNumber, 6) << "the last one has no answer yet";

    EXPECT_EQ(receive(h225::RegistrationConfirm{.requestSeqNum = 6}).flags, rasIndication | rasRelease);
    // Number 5 was still known a moment ago. The answer to 6 settles the older ones as well, so an
    // old answer can't undo a newer one.
    EXPECT_EQ(receive(h225::RegistrationConfirm{.requestSeqNum = 5}).flags, 0u) << "behind the newer one it is late";
    EXPECT_EQ(owner.runningTimers(), 0u);
}

// Each answer releases the request, and ras_refuse_answer then takes it up again with a running
// timer. The tries already used must still count, or a server with useless answers would be asked
// forever: two retransmissions, then the end.
TEST_F(Ras, AServerWhoseAnswersAreOfNoUseIsGivenUpLikeASilentOne) {
    send(RasRequestCode::gatekeeperRequest, 2, discovery());
    for (const std::uint16_t indication : {rasRetransmit, rasRetransmit, rasRetriesExhausted}) {
        ASSERT_EQ(receive(h225::GatekeeperConfirm{.requestSeqNum = 2}).flags, rasIndication | rasRelease);
        ASSERT_EQ(ras_refuse_answer(context, 2), stackSuccess);
        EXPECT_EQ(owner.expire().indication, indication);
    }
    EXPECT_EQ(ras_refuse_answer(context, 2), stackUnknownRequest);
    EXPECT_EQ(owner.runningTimers(), 0u);
}

// Number 3 replaces 2 for the same owner, so one timer remains. Cancelling it twice succeeds both
// times, so the user needn't know whether the request is still open.
TEST_F(Ras, ACancelledRequestIsForgotten) {
    send(RasRequestCode::gatekeeperRequest, 2, discovery());
    send(RasRequestCode::gatekeeperRequest, 3, discovery());

    // Another user can send requests to another gatekeeper at the same time.
    Owner other(context);
    RasResult result;
    EXPECT_EQ(ras_user_request(context, RasRequestCode::gatekeeperRequest, 4, other, result), stackSuccess);
    EXPECT_EQ(owner.runningTimers(), 1u);

    for (int time = 0; time < 2; ++time)
        EXPECT_EQ(ras_user_request(context, RasRequestCode::cancel, 3, owner, result), stackSuccess);
    EXPECT_EQ(owner.runningTimers(), 0u);
    EXPECT_EQ(ras_timer_expired(context, 2, result), stackUnknownTimer);
    // Just the request of the other owner is left to release. This has to happen before that owner
    // goes out of scope, because the request was made with a reference to it.
    EXPECT_EQ(ras_release_requests(context), 1u);
    for (const std::uint16_t number : {2, 3, 4})
        EXPECT_EQ(receive(h225::GatekeeperConfirm{.requestSeqNum = number}).flags, 0u) << number;
}

}  // namespace

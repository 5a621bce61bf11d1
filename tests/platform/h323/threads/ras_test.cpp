#include "platform/h323/ras/ras.h"

#include <gtest/gtest.h>

#include <thread>
#include <utility>

#include "tests/platform/h323/phoneRequests.h"

namespace {

struct Owner : RasUserServices {
    void startTimer(RasOpenRequest& request) override {
        request.retriesLeft = 0;
        cookie = request.cookie;
    }
    void stopTimer(const RasOpenRequest&) override { ++stopped; }

    std::uint32_t cookie = 0;
    int stopped = 0;
};

// The receiving task and the timer task share only the stack's own lock.
TEST(RasThreads, ARequestEndsOnceWhenItsAnswerMeetsItsLastTimeOut) {
    RasContext context;
    Owner owner;
    for (std::uint16_t number = 2; number < 200; ++number) {
        RasResult opened, answered, expired;
        std::vector<std::uint8_t> octets;
        ASSERT_EQ(ras_user_request(context, RasRequestCode::admissionRequest, number, owner, opened), stackSuccess);
        h225::AdmissionRequest request = phoneRequests::admissionRequest();
        request.requestSeqNum = number;
        ASSERT_EQ(ras_build_message(context, *opened.request = request, octets), stackSuccess);

        std::thread receiver(
            [&] { ras_proc_message(context, h225::AdmissionConfirm{.requestSeqNum = number}, answered); });
        std::thread timer([&] { ras_timer_expired(context, owner.cookie, expired); });
        receiver.join();
        timer.join();
        EXPECT_NE(answered.flags & rasRelease, expired.flags & rasRelease);
        EXPECT_EQ(std::exchange(owner.stopped, 0), 1);
    }
}

}  // namespace

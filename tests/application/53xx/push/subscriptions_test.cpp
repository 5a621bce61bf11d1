#include <gtest/gtest.h>

#include "application/53xx/push/subscriptions.h"

namespace {

using Result = Subscriptions::Result;

class SubscriptionDay : public testing::Test {
protected:
    // Returns at which minutes after the login the servers are notified, within a day.
    std::string notify(const std::map<std::string, Result>& results) {
        std::string told;
        const Subscriptions::Time end = login + 24h;
        for (now = std::max(now, subscriptions.next()); now < end; now = subscriptions.next()) {
            const std::string server = subscriptions.takeDue(now).value();
            told += server + std::to_string((now - login) / 1min) + ' ';
            subscriptions.record(results.at(server), now += 1s);
        }
        now = login;
        return told;
    }

    const Subscriptions::Time login{1000h};
    Subscriptions::Time now = login;
    Subscriptions subscriptions;
};

TEST_F(SubscriptionDay, TellsAServerUntilItHasUnderstood) {
    subscriptions.start({"a", "b", "c"}, login);
    EXPECT_EQ(notify({{"a", Result::accepted}, {"b", Result::refused}, {"c", Result::unknown}}),
              "a0 b0 c0 b0 c0 b20 c20 b40 c40 b60 c60 b80 c80 c100 ");
    EXPECT_EQ(subscriptions.next(), Subscriptions::Time::max());
}

TEST_F(SubscriptionDay, TellsAServerThatWasAwayWithinAMinute) {
    subscriptions.start({"a"}, login);
    for (; now < login + 24h; now = subscriptions.next()) {
        EXPECT_TRUE(subscriptions.takeDue(now).has_value());
        EXPECT_EQ(subscriptions.record(Result::unavailable, now), now == login) << "the log hears of it once";
    }
    EXPECT_LT(subscriptions.next(), login + 24h + 1min);
    subscriptions.takeDue(now);
    subscriptions.record(Result::accepted, now);
    EXPECT_EQ(subscriptions.next(), Subscriptions::Time::max());
}

TEST_F(SubscriptionDay, TellsThemAgainWhenAPushAsks) {
    subscriptions.start({"a", "b"}, login);
    notify({{"a", Result::accepted}, {"b", Result::accepted}});
    subscriptions.renew("b");
    subscriptions.renew("c");
    EXPECT_EQ(notify({{"b", Result::refused}}), "b0 ");
    subscriptions.renew("");
    EXPECT_EQ(notify({{"a", Result::accepted}, {"b", Result::accepted}}), "a0 b0 ");
}

}  // namespace

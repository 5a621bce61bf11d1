#include "platform/delegates/delegate.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

Delegate<int(int)> doubled{"doubled", -1};

TEST(Delegate, ReturnsTheNeutralResultUntilItIsBound) {
    EXPECT_EQ(doubled(4), -1);
    EXPECT_THAT(unboundDelegates(), testing::Contains("doubled"));

    doubled.bind([](int n) { return 2 * n; });
    EXPECT_EQ(doubled(4), 8);
    EXPECT_THAT(unboundDelegates(), testing::Not(testing::Contains("doubled")));
}

}  // namespace

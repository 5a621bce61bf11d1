#include "manager/config/applicationMonitor.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::IsEmpty;

TEST(ApplicationMonitor, ReportsWhoMissesThreePingsOnceAnHour) {
    constexpr int ALIVE = 1, SILENT = 2;
    ApplicationMonitor monitor;
    auto now = ApplicationMonitor::Clock::now();
    const auto greet = [&] {
        monitor.recordPing(ALIVE);
        monitor.recordPing(SILENT);
        monitor.recordAnswer(ALIVE);
        now += std::chrono::seconds(30);
        return monitor.takeSilent(now);
    };
    EXPECT_THAT(greet(), IsEmpty());
    EXPECT_THAT(greet(), IsEmpty());
    EXPECT_THAT(greet(), ElementsAre(SILENT));
    EXPECT_THAT(greet(), IsEmpty());
    now += std::chrono::hours(1);
    EXPECT_THAT(greet(), ElementsAre(SILENT));

    monitor.recordAnswer(SILENT);
    now += std::chrono::hours(1);
    EXPECT_THAT(greet(), IsEmpty());
}

#include <gtest/gtest.h>

#include <cstdlib>

#include "core/offered/time/dateTime.h"
#include "core/offered/time/time64.h"

using Utils::CDateTime;
using Utils::CTimeSpan;

namespace {

class TimeZones : public testing::TestWithParam<const char*> {
protected:
    void SetUp() override { setZone(GetParam()); }
    void TearDown() override { setZone("UTC0"); }
    static void setZone(const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    }
};

INSTANTIATE_TEST_SUITE_P(West_Utc_East, TimeZones, testing::Values("PST8PDT,M3.2.0,M11.1.0", "UTC0", "NZST-12"));

TEST_P(TimeZones, UtcIsTheSameEverywhere) {
    const struct {
        const wchar_t* text;
        time_t expected;
    } cases[] = {
        {L" 2015-06-30T23:59:59Z ", 1435708799},
        {L"2015-06-30", 1435622400},
        {L"2016-02-29T00:00Z", 1456704000},
        {L"2015-01-01T00:00:00Z", 1420070400},
        {L"2040-01-01", 2208988800},
        {L"2015-06-30T23Z", 0},
        {L"2015-13-01", 0},
        {L"1969-12-31", 0},
        {L"201", 0},
    };
    for (const auto& each : cases) {
        CDateTime date(1);
        EXPECT_EQ(date.ParseUTC(each.text), each.expected != 0) << each.text;
        EXPECT_EQ(date.GetTime(), each.expected) << each.text;
    }
    EXPECT_EQ(CDateTime(1435708799).FormatUTC(L"%Y-%m-%d %H:%M"), L"2015-06-30 23:59");
}

TEST_P(TimeZones, LocalFieldsComeBack) {
    CDateTime date;
    ASSERT_EQ(date.SetDateTime(1, 2, 3, 31, 12, 2038, -1, 500), 1);
    EXPECT_EQ(date.FormatLocal(L"%d.%m.%Y %H:%M:%S"), L"31.12.2038 01:02:03");
    EXPECT_EQ(date.GetDayOfWeek(), 6);
    EXPECT_EQ(date.GetMilliseconds(), 500);
    EXPECT_EQ(date.SetClock(24, 0, 0), 0);
    EXPECT_EQ(date, CDateTime());
    EXPECT_EQ(date.FormatLocal(L"%Y"), L"");
}

TEST_P(TimeZones, FindTheNthWeekdayOfAMonth) {
    const struct {
        int weekday, n, month, day;
    } cases[] = {{1, 2, 3, 8},    {1, -1, 10, 25}, {7, 5, 2, 0}, {3, 5, 6, 30},
                 {5, -1, 12, 31}, {8, 1, 1, 0},    {1, 0, 1, 0}};
    for (const auto& each : cases) {
        CDateTime date;
        EXPECT_EQ(date.SetNthWeekday(each.weekday, each.n, each.month, 2015), each.day != 0);
        EXPECT_EQ(date.GetDay(), each.day);
    }
}

TEST(TimeSpan, IsNeverNegative) {
    const CTimeSpan span(90061);
    EXPECT_EQ(span.Format(L"%D %H:%M:%S"), L"01 01:01:01");
    EXPECT_EQ(CTimeSpan(5) - span, CTimeSpan());
    EXPECT_EQ(CTimeSpan(0, 30, -1, 0).GetHours(), 30);
    EXPECT_EQ(CDateTime(100) - CDateTime(40), CTimeSpan(60));
}

TEST(Time64, KeepsDatesBeyond2038) {
    EXPECT_EQ(mktime_64bit(0, 0, 0, 1, 1, 2040), 2208988800);
    const int64_t moment = mktime_64bit(59, 59, 23, 31, 12, 2052) + 25200;
    const std::tm* fields = localtime_64bit(&moment);
    EXPECT_EQ(fields->tm_year, 152);
    EXPECT_EQ(fields->tm_mon, 11);
    EXPECT_EQ(fields->tm_mday, 31);
    EXPECT_EQ(fields->tm_hour, 23);
    EXPECT_EQ(fields->tm_sec, 59);
}

}  // namespace

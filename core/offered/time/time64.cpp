#include "core/offered/time/time64.h"

#include <chrono>

#include "core/offered/log/logger.h"

namespace chrono = std::chrono;

int64_t mktime_64bit(int second, int minute, int hour, int day, int month, int year) {
    const chrono::sys_days monthStart(chrono::year(year) / month / 1);
    const int64_t days = monthStart.time_since_epoch().count() + day - 1;
    return ((days * 24 + hour) * 60 + minute) * 60 + second;
}

std::tm* localtime_64bit(const int64_t* seconds) {
    static thread_local std::tm fields;
    const chrono::sys_seconds moment{chrono::seconds(*seconds) - chrono::hours(7)};
    const auto midnight = chrono::floor<chrono::days>(moment);
    const chrono::year_month_day date(midnight);
    const chrono::hh_mm_ss clock(moment - midnight);
    fields = {};
    fields.tm_sec = static_cast<int>(clock.seconds().count());
    fields.tm_min = static_cast<int>(clock.minutes().count());
    fields.tm_hour = static_cast<int>(clock.hours().count());
    fields.tm_mday = static_cast<int>(unsigned(date.day()));
    fields.tm_mon = static_cast<int>(unsigned(date.month())) - 1;
    fields.tm_year = int(date.year()) - 1900;
    Utils::CLogger::GetInstance().DebugA(Utils::CLogger::CORE,
                                         "%s: YYYY-%04d, MONTH-%02d, DAY-%02d, HOUR-%02d, MIN-%02d, SECOND-%02d\n",
                                         "localtime_64bit", int(date.year()), fields.tm_mon + 1, fields.tm_mday,
                                         fields.tm_hour, fields.tm_min, fields.tm_sec);
    return &fields;
}

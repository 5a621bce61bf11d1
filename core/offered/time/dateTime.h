// A point in time, with its date and time of day in the phone's time zone. An empty object means "unknown".
#pragma once

#include <ctime>

#include "core/offered/time/timeSpan.h"
#include "core/text/stringW.h"

namespace Utils {

class CDateTime {
public:
    CDateTime() = default;
    explicit CDateTime(time_t time) { SetTime(time); }
    explicit CDateTime(std::tm local) { SetTime(std::mktime(&local)); }
    CDateTime& operator=(time_t time) {
        SetTime(time);
        return *this;
    }
    static CDateTime Now() { return CDateTime(std::time(nullptr)); }

    // The setters return 1 on success. They return 0, and make the object empty, if a number is out of range or the
    // time is not after the beginning of 1970 (UTC). All months accept the days 1 to 31: February 30 becomes March 1
    // or 2.
    int SetTime(time_t time);
    // `isDaylightTime` is 1 for daylight saving time, 0 for standard time, and -1 if unknown.
    int SetDateTime(int hour, int minute, int second, int day, int month, int year, int isDaylightTime = -1,
                    int milliseconds = 0);
    int SetDate(int day, int month, int year);                                // keeps the time of day
    int SetClock(int hour, int minute, int second, int isDaylightTime = -1);  // keeps the date, which must be known
    int SetDateTimeUTC(int hour, int minute, int second, int day, int month, int year, int milliseconds = 0);
    int SetClockUTC(int hour, int minute, int second);  // keeps the date, which is that of the phone's time zone
    int ParseUTC(const CStringW& text);                 // "2015-06-30" or "2015-06-30T23:59:59Z"

    // Sets midnight at the beginning of the nth weekday of a month, for example of its second Sunday; n = -1 means the
    // last one. Weekday 1 is Sunday. A negative month or year means that of this object. Returns 0, and changes
    // nothing, if a number is out of range or the month has no such day.
    int SetNthWeekday(int weekday, int n, int month, int year);

    time_t GetTime() const { return m_time; }
    int GetYear() const { return m_year; }
    int GetYear2() const { return m_year % 100; }
    int GetMonth() const { return m_month; }          // 1 to 12
    int GetDay() const { return m_day; }              // 1 to 31
    int GetDayOfWeek() const { return m_dayOfWeek; }  // 1 to 7, Sunday first
    int GetHour() const { return m_hour; }
    int GetMinute() const { return m_minute; }
    int GetSecond() const { return m_second; }
    int GetMilliseconds() const { return m_milliseconds; }

    bool operator==(const CDateTime& other) const { return m_time == other.m_time; }
    auto operator<=>(const CDateTime& other) const { return m_time <=> other.m_time; }
    CDateTime operator+(const CTimeSpan& span) const { return CDateTime(m_time + span.GetTotalSeconds()); }
    CDateTime operator-(const CTimeSpan& span) const { return CDateTime(m_time - span.GetTotalSeconds()); }
    CDateTime& operator+=(const CTimeSpan& span) { return *this = *this + span; }
    CDateTime& operator-=(const CTimeSpan& span) { return *this = *this - span; }
    CTimeSpan operator-(const CDateTime& other) const { return CTimeSpan(m_time - other.m_time); }

    // The format is that of strftime. Return an empty text for an empty object.
    CStringW FormatLocal(const CStringW& format) const;
    CStringW FormatUTC(const CStringW& format) const;

private:
    int setFields(std::tm fields, time_t (*toTime)(std::tm*), int milliseconds);

    time_t m_time = 0;
    int m_year = 0;
    int m_month = 0;
    int m_day = 0;
    int m_dayOfWeek = 0;
    int m_hour = 0;
    int m_minute = 0;
    int m_second = 0;
    int m_milliseconds = 0;
};

}  // namespace Utils

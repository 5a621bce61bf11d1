#include "core/offered/time/dateTime.h"

#include <chrono>
#include <cwchar>

#include "core/offered/text/stringTokenizer.h"

namespace Utils {

namespace {

std::tm makeFields(int hour, int minute, int second, int day, int month, int year, int isDaylightTime) {
    std::tm fields = {};
    fields.tm_hour = hour;
    fields.tm_min = minute;
    fields.tm_sec = second;
    fields.tm_mday = day;
    fields.tm_mon = month - 1;
    fields.tm_year = year - 1900;
    fields.tm_isdst = isDaylightTime;
    return fields;
}

bool isBetween(int value, int low, int high) {
    return low <= value && value <= high;
}

bool isValid(const std::tm& fields) {
    return isBetween(fields.tm_hour, 0, 23) && isBetween(fields.tm_min, 0, 59) && isBetween(fields.tm_sec, 0, 59) &&
           isBetween(fields.tm_mday, 1, 31) && isBetween(fields.tm_mon, 0, 11) && fields.tm_year >= 70;
}

CStringW formatFields(const std::tm& fields, const CStringW& format) {
    std::wstring text(64 * format.GetLength() + 1, L'\0');  // enough for every conversion
    text.resize(std::wcsftime(text.data(), text.size(), format.c_str(), &fields));
    return text;
}

int numberAt(const CStringTokenizer& parts, unsigned index) {
    return index < parts.GetCount() ? parts.GetToken(index).ToInt() : 0;
}

}  // namespace

int CDateTime::SetTime(time_t time) {
    std::tm fields = {};
    if (time <= 0 || !localtime_r(&time, &fields)) {
        *this = CDateTime();
        return 0;
    }
    m_time = time;
    m_year = fields.tm_year + 1900;
    m_month = fields.tm_mon + 1;
    m_day = fields.tm_mday;
    m_dayOfWeek = fields.tm_wday + 1;
    m_hour = fields.tm_hour;
    m_minute = fields.tm_min;
    m_second = fields.tm_sec;
    return 1;
}

int CDateTime::setFields(std::tm fields, time_t (*toTime)(std::tm*), int milliseconds) {
    const bool valid = isValid(fields) && isBetween(milliseconds, 0, 999);
    if (!SetTime(valid ? toTime(&fields) : 0))
        return 0;
    m_milliseconds = milliseconds;
    return 1;
}

int CDateTime::SetDateTime(int hour, int minute, int second, int day, int month, int year, int isDaylightTime,
                           int milliseconds) {
    return setFields(makeFields(hour, minute, second, day, month, year, isDaylightTime), std::mktime, milliseconds);
}

int CDateTime::SetDate(int day, int month, int year) {
    return SetDateTime(m_hour, m_minute, m_second, day, month, year);
}

int CDateTime::SetClock(int hour, int minute, int second, int isDaylightTime) {
    return SetDateTime(hour, minute, second, m_day, m_month, m_year, isDaylightTime);
}

int CDateTime::SetDateTimeUTC(int hour, int minute, int second, int day, int month, int year, int milliseconds) {
    return setFields(makeFields(hour, minute, second, day, month, year, 0), timegm, milliseconds);
}

int CDateTime::SetClockUTC(int hour, int minute, int second) {
    return SetDateTimeUTC(hour, minute, second, m_day, m_month, m_year);
}

int CDateTime::ParseUTC(const CStringW& source) {
    const CStringW text = CStringW(source).Trim();
    if (text.GetLength() < 4)
        return SetTime(0);
    const int dateEnd = text.Find(L'T');
    const CStringTokenizer date(dateEnd < 0 ? text : text.Left(dateEnd), L"-");
    CStringTokenizer clock;
    if (dateEnd >= 0) {
        clock.Set(text.ExtractBetween(L'T', L'Z'), L":");
        if (clock.GetCount() < 2)
            return SetTime(0);
    }
    return SetDateTimeUTC(numberAt(clock, 0), numberAt(clock, 1), numberAt(clock, 2), numberAt(date, 2),
                          numberAt(date, 1), numberAt(date, 0));
}

int CDateTime::SetNthWeekday(int weekday, int n, int month, int year) {
    namespace chrono = std::chrono;
    if (!isBetween(weekday, 1, 7) || (n != -1 && !isBetween(n, 1, 5)))
        return 0;
    const chrono::year_month wanted(chrono::year(year < 0 ? m_year : year), chrono::month(month < 0 ? m_month : month));
    const chrono::weekday day(weekday - 1);
    if (!wanted.ok() || (n != -1 && !(wanted / day[n]).ok()))
        return 0;
    const chrono::year_month_day date(n == -1 ? chrono::sys_days(wanted / day[chrono::last])
                                              : chrono::sys_days(wanted / day[n]));
    CDateTime result;
    if (!result.SetDateTime(0, 0, 0, unsigned(date.day()), unsigned(date.month()), int(date.year())))
        return 0;
    *this = result;
    return 1;
}

CStringW CDateTime::FormatLocal(const CStringW& format) const {
    std::tm fields = {};
    return m_time > 0 && localtime_r(&m_time, &fields) ? formatFields(fields, format) : CStringW();
}

CStringW CDateTime::FormatUTC(const CStringW& format) const {
    std::tm fields = {};
    return m_time > 0 && gmtime_r(&m_time, &fields) ? formatFields(fields, format) : CStringW();
}

}  // namespace Utils

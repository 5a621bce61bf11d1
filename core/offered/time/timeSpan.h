// A duration in seconds, also available as days, hours, minutes and seconds. Negative durations become 0.
#pragma once

#include "core/text/stringW.h"

namespace Utils {

class CTimeSpan {
public:
    CTimeSpan() = default;
    explicit CTimeSpan(int64_t seconds);
    // Does not normalise the parts: 30 hours do not become a day and 6 hours. Negative parts become 0.
    CTimeSpan(int days, int hours, int minutes, int seconds);

    int64_t GetTotalSeconds() const { return m_total; }
    int64_t GetTotalMinutes() const { return m_total / 60; }
    int64_t GetTotalHours() const { return m_total / 3600; }
    int GetDays() const { return m_days; }
    int GetHours() const { return m_hours; }
    int GetMinutes() const { return m_minutes; }
    int GetSeconds() const { return m_seconds; }

    bool operator==(const CTimeSpan& other) const { return m_total == other.m_total; }
    auto operator<=>(const CTimeSpan& other) const { return m_total <=> other.m_total; }

    CTimeSpan operator+(const CTimeSpan& other) const { return CTimeSpan(m_total + other.m_total); }
    CTimeSpan operator-(const CTimeSpan& other) const { return CTimeSpan(m_total - other.m_total); }
    CTimeSpan& operator+=(const CTimeSpan& other) { return *this = *this + other; }
    CTimeSpan& operator-=(const CTimeSpan& other) { return *this = *this - other; }

    CStringW Format(CStringW format) const;  // replaces %D, %H, %M and %S with the parts, in at least two digits

private:
    int64_t m_total = 0;
    int m_days = 0;
    int m_hours = 0;
    int m_minutes = 0;
    int m_seconds = 0;
};

}  // namespace Utils

#include "core/offered/time/timeSpan.h"

#include <algorithm>

namespace Utils {

CTimeSpan::CTimeSpan(int64_t seconds)
    : m_total(std::max<int64_t>(seconds, 0)),
      m_days(static_cast<int>(m_total / 86400)),
      m_hours(static_cast<int>(m_total / 3600 % 24)),
      m_minutes(static_cast<int>(m_total / 60 % 60)),
      m_seconds(static_cast<int>(m_total % 60)) {}

CTimeSpan::CTimeSpan(int days, int hours, int minutes, int seconds)
    : m_days(std::max(days, 0)),
      m_hours(std::max(hours, 0)),
      m_minutes(std::max(minutes, 0)),
      m_seconds(std::max(seconds, 0)) {
    m_total = m_days * int64_t{86400} + m_hours * int64_t{3600} + m_minutes * int64_t{60} + m_seconds;
}

CStringW CTimeSpan::Format(CStringW format) const {
    const auto twoDigits = [](int part) { return CStringW().Format(L"%02d", part); };
    return format.Replace(L"%D", twoDigits(m_days).c_str())
        .Replace(L"%H", twoDigits(m_hours).c_str())
        .Replace(L"%M", twoDigits(m_minutes).c_str())
        .Replace(L"%S", twoDigits(m_seconds).c_str());
}

}  // namespace Utils

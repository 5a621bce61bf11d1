// Parses and formats the date and time of logged calls as the call server does.
#pragma once

#include <compare>
#include <optional>

#include "core/messages/to/callLog.h"

struct LogDate {
    int year = 0;  // 26 for 2026
    int month = 0;
    int day = 0;
    auto operator<=>(const LogDate&) const = default;
};

struct LogTime {
    LogDate date;
    int hour = 0;
    int minute = 0;
    auto operator<=>(const LogTime&) const = default;
};

// In this file, `format` has bits for the order of day, month and year, and for 12-hour or 24-hour time
// (CallTime::format).

// Return std::nullopt if there is no valid date, for example before the call server has sent the time. An invalid time
// of day is treated as 0:00. `time24` is in 24-hour time regardless of `format`.
std::optional<LogTime> readLogTime(const CallTime& time);
std::optional<LogTime> readLogTime(std::u16string_view date, std::u16string_view time24, uint16_t format);

std::u16string dateText(const LogDate& date, uint16_t format);       // "03/27/26"
std::u16string shortDateText(const LogDate& date, uint16_t format);  // without the year
std::u16string timeText(const LogTime& time, uint16_t format);       // "2:05pm" or "14:05"
std::u16string time24Text(const LogTime& time);                      // "14:05"
std::u16string durationText(uint32_t seconds);                       // "0:42", "1:00:42"

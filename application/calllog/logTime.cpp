#include "application/calllog/logTime.h"

#include <algorithm>
#include <array>

#include "core/text/widenedText.h"

namespace {

constexpr uint16_t HOURS_24 = 0x01, DAY_FIRST = 0x04, YEAR_FIRST = 0x0C;
constexpr size_t FIELD_LENGTH = 3;  // two digits and a separator

using DateOrder = std::array<int LogDate::*, 3>;

DateOrder orderOf(uint16_t format) {
    if ((format & YEAR_FIRST) == YEAR_FIRST)
        return {&LogDate::year, &LogDate::month, &LogDate::day};
    if (format & DAY_FIRST)
        return {&LogDate::day, &LogDate::month, &LogDate::year};
    return {&LogDate::month, &LogDate::day, &LogDate::year};
}

// Returns a two-digit number, whose first digit may be blank, or -1 if there is none.
int fieldOf(std::u16string_view text, size_t field) {
    const std::u16string_view digits = text.substr(std::min(field * FIELD_LENGTH, text.size()), 2);
    const auto isDigit = [](char16_t unit) { return unit >= u'0' && unit <= u'9'; };
    if (digits.size() < 2 || !isDigit(digits[1]) || !(isDigit(digits[0]) || digits[0] == u' '))
        return -1;
    return (digits[0] == u' ' ? 0 : digits[0] - u'0') * 10 + digits[1] - u'0';
}

std::u16string number(uint32_t value) {
    return widened(std::to_string(value));
}

std::u16string twoDigits(uint32_t value) {
    return (value < 10 ? u"0" : u"") + number(value);
}

std::u16string fieldsText(const LogDate& date, uint16_t format, bool withYear) {
    std::u16string text;
    for (const auto field : orderOf(format))
        if (withYear || field != &LogDate::year)
            text += (text.empty() ? u"" : u"/") + twoDigits(date.*field);
    return text;
}

}  // namespace

std::optional<LogTime> readLogTime(std::u16string_view date, std::u16string_view time24, uint16_t format) {
    LogTime time{.hour = std::max(fieldOf(time24, 0), 0), .minute = std::max(fieldOf(time24, 1), 0)};
    size_t index = 0;
    for (const auto field : orderOf(format))
        if ((time.date.*field = fieldOf(date, index++)) < 0)
            return std::nullopt;
    return time;
}

std::optional<LogTime> readLogTime(const CallTime& time) {
    constexpr size_t HALF_OF_DAY = 5, DATE = 8;
    if (time.text.size() < DATE)
        return std::nullopt;
    std::optional<LogTime> read = readLogTime(time.text.substr(DATE), time.text, time.format);
    const bool morning = std::u16string_view(u"aA").find(time.text[HALF_OF_DAY]) != std::u16string_view::npos;
    const bool afternoon = std::u16string_view(u"pP").find(time.text[HALF_OF_DAY]) != std::u16string_view::npos;
    if (read && (morning || afternoon))
        read->hour = read->hour % 12 + (afternoon ? 12 : 0);
    return read;
}

std::u16string dateText(const LogDate& date, uint16_t format) {
    return fieldsText(date, format, true);
}

std::u16string shortDateText(const LogDate& date, uint16_t format) {
    return fieldsText(date, format, false);
}

std::u16string timeText(const LogTime& time, uint16_t format) {
    if (format & HOURS_24)
        return time24Text(time);
    return number((time.hour + 11) % 12 + 1) + u":" + twoDigits(time.minute) + (time.hour < 12 ? u"am" : u"pm");
}

std::u16string time24Text(const LogTime& time) {
    return twoDigits(time.hour) + u":" + twoDigits(time.minute);
}

std::u16string durationText(uint32_t seconds) {
    const uint32_t hours = seconds / 3600, minutes = seconds / 60 % 60;
    return (hours > 0 ? number(hours) + u":" + twoDigits(minutes) : number(minutes)) + u":" + twoDigits(seconds % 60);
}

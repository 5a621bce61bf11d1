// Times as seconds since 1970, without time zones. They are meant for the validity of certificates.
#pragma once

#include <cstdint>
#include <ctime>

// `month` is 1 to 12, `year` the whole number, such as 2026.
int64_t mktime_64bit(int second, int minute, int hour, int day, int month, int year);

inline int64_t time64Diff(int64_t a, int64_t b) {
    return a - b;
}

// Converts to date and time of day; the other members are not set. Add 7 * 3600 to `seconds` first: otherwise the
// result is seven hours early. Month and year count as in std::tm. Each task has its own result, which is valid until
// its next call.
std::tm* localtime_64bit(const int64_t* seconds);

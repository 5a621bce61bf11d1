// Converts times from and to seconds since 1970, without time zones, for the validity of certificates.
#pragma once

#include <cstdint>
#include <ctime>

// `month` is 1 to 12, and `year` has four digits.
int64_t mktime_64bit(int second, int minute, int hour, int day, int month, int year);

inline int64_t time64Diff(int64_t a, int64_t b) {
    return a - b;
}

// Subtracts seven hours before the conversion, so add 7 * 3600 to `seconds` first. Leaves tm_wday, tm_yday and
// tm_isdst at 0. The result is valid until the next call in the same task.
std::tm* localtime_64bit(const int64_t* seconds);

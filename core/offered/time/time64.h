// Times as seconds since 1970, without time zones. They are meant for the validity of certificates.
#pragma once

#include <cstdint>
#include <ctime>

// `month` is 1 to 12, `year` the whole number, such as 2026.
int64_t mktime_64bit(int second, int minute, int hour, int day, int month, int year);

inline int64_t time64Diff(int64_t a, int64_t b) {
    return a - b;
}

// The date and time of day seven hours before `seconds`: add 7 * 3600 first. Month and year count as in std::tm; its
// other members are 0. The result is valid until the same task's next call.
std::tm* localtime_64bit(const int64_t* seconds);

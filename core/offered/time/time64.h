// Validity times of certificates as seconds since 1970, without time zones.
#pragma once

#include <cstdint>
#include <ctime>

int64_t mktime_64bit(int second, int minute, int hour, int day, int month, int year);  // month 1 to 12

inline int64_t time64Diff(int64_t a, int64_t b) {
    return a - b;
}

// Takes seven hours off, whatever the time zone: its callers add them first. The result is the calling thread's own and
// lasts until its next call; only the date and the time of day are set.
std::tm* localtime_64bit(const int64_t* seconds);

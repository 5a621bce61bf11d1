#include "manager/vpn/settings/knownTime.h"

#include <cstdio>

#include "manager/data/setting.h"

namespace {

constexpr std::time_t HOUR = 3600;
constexpr DATA_TAG LAST_TIME = eDATA_;  // the only setting without a name

}  // namespace

void SetLastKnownDateTime(std::time_t time) {
    std::tm calendar{};
    char text[15];
    if (::gmtime_r(&time, &calendar) && std::strftime(text, sizeof text, "%d%m%Y%H%M%S", &calendar) != 0)
        setSetting<LAST_TIME>(text);
}

std::optional<std::time_t> GetLastKnownDateTime() {
    std::tm calendar{};
    const int fields =
        std::sscanf(setting<LAST_TIME>().c_str(), "%2d%2d%4d%2d%2d%2d", &calendar.tm_mday, &calendar.tm_mon,
                    &calendar.tm_year, &calendar.tm_hour, &calendar.tm_min, &calendar.tm_sec);
    if (fields != 6 || calendar.tm_year == 0)
        return std::nullopt;
    calendar.tm_mon -= 1;
    calendar.tm_year -= 1900;
    return ::timegm(&calendar) - HOUR;
}

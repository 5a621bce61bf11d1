#include "manager/config/dhcp/dhcpValues.h"

#include <algorithm>
#include <charconv>

#include "core/net/ipv6Address.h"

using std::chrono::seconds;

std::string valueOf(const DhcpValues& values, const std::string& name) {
    const auto found = values.find(name);
    return found == values.end() ? std::string() : found->second;
}

seconds secondsOf(const DhcpValues& values, const std::string& name) {
    const std::string digits = valueOf(values, name);
    uint32_t number = 0;
    std::from_chars(digits.data(), digits.data() + digits.size(), number);
    return seconds(number);
}

bool isHostText(std::string_view text) {
    constexpr size_t MAX_LENGTH = 255;
    constexpr std::string_view ALLOWED = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789.-_:";
    const bool hasPort = text.find(':') != text.npos && !parseIPv6(text);
    return text.size() <= MAX_LENGTH && text.find_first_not_of(ALLOWED) == text.npos && !hasPort;
}

std::string hostTextOf(const std::string& text) {
    return isHostText(text) ? text : std::string();
}

std::string optionText(std::span<const uint8_t> bytes) {
    constexpr size_t MAX_LENGTH = 1024;
    std::string text;
    for (const uint8_t byte : bytes) {
        if (byte == 0 || text.size() == MAX_LENGTH)
            break;
        if (byte >= ' ' && byte <= '~')
            text += static_cast<char>(byte);
    }
    return text;
}

LeaseTimes LeaseTimes::of(seconds lease, seconds renew, seconds rebind) {
    if (rebind == seconds(0) || rebind > lease)
        rebind = lease * 7 / 8;
    if (renew == seconds(0) || renew > rebind)
        renew = std::min(lease / 2, rebind);
    return {.renew = renew, .rebind = rebind, .lease = lease};
}

uint32_t LeaseTimes::secondsUntil(seconds time) const {
    const auto passed = std::chrono::duration_cast<seconds>(std::chrono::steady_clock::now() - granted);
    return static_cast<uint32_t>(std::max(time - passed, seconds(0)).count());
}

#include "manager/data/store/settingText.h"

#include <netinet/in.h>

#include <algorithm>
#include <cstdlib>
#include <ranges>

#include "core/net/ipv6Address.h"
#include "core/text/widenedText.h"

namespace {

constexpr size_t MAX_TEXT = 255;

bool isWithin(int32_t value, const SettingSpec& setting) {
    return value >= setting.min && value <= setting.max;
}

bool isWithinUnsigned(uint32_t value, const SettingSpec& setting) {
    return value >= static_cast<uint32_t>(setting.min) && value <= static_cast<uint32_t>(setting.max);
}

std::string numberText(DataValueType type, uint32_t number) {
    switch (type) {
        case SHORT_DATA:
        case INT_DATA:
        case LONG_DATA:
            return std::to_string(static_cast<int32_t>(number));
        case CHAR_DATA:
        case UCHAR_DATA:
            return number ? std::string(1, static_cast<char>(number)) : std::string();
        case IPV4ADDR_DATA:
            return ipv4Text(number);
        default:
            return std::to_string(number);
    }
}

}  // namespace

std::string settingText(const SettingSpec& setting, const SettingValue& value) {
    if (auto* number = std::get_if<uint32_t>(&value))
        return numberText(setting.type(), *number);
    if (auto* text = std::get_if<std::string>(&value))
        return text->substr(0, setting.max);
    if (auto* wide = std::get_if<std::u16string>(&value))
        return narrowed(*wide).substr(0, std::max(0, setting.max - 1));
    if (auto* address = std::get_if<IPv6Bytes>(&value))
        return {address->begin(), address->end()};
    return {};
}

SettingValue defaultValue(const SettingSpec& setting) {
    const char* text = setting.defaultText;
    switch (setting.type()) {
        case ASCII_STR_DATA:
            return std::string(text);
        case UNICODE_STR_DATA:
            return widened(text);
        case INT_ARRAY_DATA:
            return SettingArray{};
        case IPV6ADDR_DATA:
            return IPv6Bytes{};
        case CHAR_DATA:
            return static_cast<uint32_t>(*text);
        default:
            return static_cast<uint32_t>(std::strtol(text, nullptr, 10));
    }
}

bool isInRange(const SettingSpec& setting, const SettingValue& value) {
    switch (setting.type()) {
        case SHORT_DATA:
        case USHORT_DATA:
        case INT_DATA:
        case LONG_DATA:
            return isWithin(static_cast<int32_t>(std::get<uint32_t>(value)), setting);
        case UINT_DATA:
        case ULONG_DATA:
            return isWithinUnsigned(std::get<uint32_t>(value), setting);
        case IPV4ADDR_DATA:
            return isWithinUnsigned(ipv4Text(std::get<uint32_t>(value)).size(), setting);
        case ASCII_STR_DATA: {
            size_t length = std::get<std::string>(value).size();
            return length <= MAX_TEXT && isWithinUnsigned(length, setting);
        }
        case UNICODE_STR_DATA: {
            size_t length = std::get<std::u16string>(value).size();
            return length <= MAX_TEXT && isWithin(static_cast<int32_t>(length), setting);
        }
        case SERVER_LIST_DATA:
            return false;
        default:
            return true;
    }
}

bool isDecimal(std::string_view text) {
    return std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; });
}

std::vector<std::string> splitAtCommas(std::string_view text) {
    std::vector<std::string> entries;
    for (const auto part : std::views::split(text, ','))
        if (!part.empty())
            entries.emplace_back(part.begin(), part.end());
    if (entries.empty())
        entries.emplace_back();
    return entries;
}

CServerList parseServerList(std::string_view text) {
    CServerList servers;
    for (const std::string& server : splitAtCommas(text))
        servers.setFromString(server);
    return servers;
}

std::optional<uint32_t> embeddedIPv4(const IPv6Bytes& address) {
    if (!isv4Mappedv6Address(address))
        return std::nullopt;
    return ntohl(mapped_ipv6_to_ipv4(address));
}

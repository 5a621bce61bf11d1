#include "application/uimgr/services/pages/typedValue.h"

#include <algorithm>
#include <charconv>

#include "core/keys/keyCodes.h"

namespace {

using Text = std::optional<std::string>;

struct AddressFormat {
    char separator;
    int groups;
};
constexpr AddressFormat IPV4 = {'.', 4};
constexpr AddressFormat IPV6 = {':', 8};
constexpr size_t MAX_GROUP_LENGTH = 4;  // of IPv6

int valueOf(std::string_view digits) {
    int value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    return error == std::errc() && end == digits.data() + digits.size() ? value : -1;
}

std::string_view lastGroup(std::string_view text) {
    return text.substr(text.find_last_of(".:") + 1);
}

bool isOctet(std::string_view group) {
    constexpr size_t MAX_DIGITS = 3;  // "0064" begins an IPv6 address
    const int value = valueOf(group);
    return value >= 0 && value <= 255 && group.size() <= MAX_DIGITS;
}

// The format of a server address is not final until its first separator has been typed.
AddressFormat formatOf(TypedValue::Kind kind, std::string_view text) {
    if (kind != TypedValue::serverAddress)
        return kind == TypedValue::ipv4Address ? IPV4 : IPV6;
    const size_t separator = text.find_first_of(".:");
    if (separator != text.npos)
        return text[separator] == IPV4.separator ? IPV4 : IPV6;
    return isOctet(text) ? IPV4 : IPV6;
}

bool hasAllSeparators(std::string_view text, AddressFormat format) {
    return std::ranges::count(text, format.separator) == format.groups - 1;
}

// A digit after a zero replaces it.
Text withDigit(std::string text, char digit, int largest) {
    if (lastGroup(text) == "0")
        text.pop_back();
    text += digit;
    return valueOf(lastGroup(text)) <= largest ? Text(text) : std::nullopt;
}

// An empty group becomes a zero.
Text withSeparator(std::string text, AddressFormat format) {
    if (hasAllSeparators(text, format))
        return std::nullopt;
    if (lastGroup(text).empty())
        text += '0';
    return text + format.separator;
}

std::string_view charactersOf(int key) {
    constexpr std::string_view CHARACTERS[] = {"0", "1", "2ABC", "3DEF", "4", "5", "6", "7", "8", "9"};
    return CHARACTERS[key - KEY_NUM_0];
}

Text withHexadecimal(std::string text, int key, bool again) {
    const std::string_view characters = charactersOf(key);
    const size_t index = again && !text.empty() ? characters.find(text.back()) : characters.npos;
    if (index != characters.npos && characters.size() > 1) {
        text.back() = characters[(index + 1) % characters.size()];
        return text;
    }
    return lastGroup(text).size() < MAX_GROUP_LENGTH ? Text(text + characters.front()) : std::nullopt;
}

// Returns whether the text starts a multicast or link-local address, which cannot be a server's.
bool isInvalidPrefix(std::string_view text) {
    return text == "FF" || text == "FE";
}

}  // namespace

Text TypedValue::afterKey(std::string text, int key, bool again) const {
    const bool isDigit = key >= KEY_NUM_0 && key <= KEY_NUM_9;
    if (kind == number)
        return isDigit ? withDigit(std::move(text), charactersOf(key).front(), largest) : std::nullopt;
    const AddressFormat format = formatOf(kind, text);
    const bool isIPv4 = format.separator == IPV4.separator;
    const bool formatIsUndecided = kind == serverAddress && text.find_first_of(".:") == text.npos;
    if (isInvalidPrefix(text) && !(again && isDigit))
        return std::nullopt;
    if (key == KEY_Star)
        return withSeparator(std::move(text), format);
    if (!isDigit)
        return std::nullopt;
    return isIPv4 && !formatIsUndecided ? withDigit(std::move(text), charactersOf(key).front(), 255)
                                        : withHexadecimal(std::move(text), key, again);
}

bool TypedValue::isComplete(std::string_view text) const {
    if (kind == number)
        return valueOf(text) >= smallest && valueOf(text) <= largest && !text.empty();
    return hasAllSeparators(text, formatOf(kind, text)) && !lastGroup(text).empty();
}

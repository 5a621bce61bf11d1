#include "application/browser/page/variables.h"

#include <algorithm>

#include "core/text/characterClass.h"
#include "core/text/utf8Text.h"
#include "manager/data/setting.h"

namespace {

constexpr size_t MAX_VARIABLES = 1000;
constexpr std::string_view CONVERSIONS[] = {":escape", ":noesc", ":unesc"};  // these suffixes of a name are ignored

// Truncates UTF-8 without splitting a character.
std::string_view truncated(std::string_view text, size_t maxLength) {
    constexpr int KIND = 0xC0, FURTHER_OCTET = 0x80;
    if (text.size() <= maxLength)
        return text;
    while (maxLength > 0 && (text[maxLength] & KIND) == FURTHER_OCTET)
        --maxLength;
    return text.substr(0, maxLength);
}

std::string_view nameAt(std::string_view text) {
    const auto end = std::ranges::find_if_not(text, [](char each) { return isAsciiAlnum(each) || each == '_'; });
    return text.substr(0, end - text.begin());
}

// Returns the name after a "$", and removes it from `text`. Returns std::nullopt if a ")" is missing.
std::optional<std::string_view> takeName(std::string_view& text) {
    if (!text.starts_with('(')) {
        const std::string_view name = nameAt(text);
        text.remove_prefix(name.size());
        for (const std::string_view conversion : CONVERSIONS)
            if (text.starts_with(':') && nameAt(text.substr(1)) == conversion.substr(1))
                text.remove_prefix(conversion.size());
        return name;
    }
    const size_t end = text.find(')');
    if (end == text.npos)
        return std::nullopt;
    std::string_view name = text.substr(1, end - 1);
    text.remove_prefix(end + 1);
    for (const std::string_view conversion : CONVERSIONS)
        if (name.ends_with(conversion))
            name.remove_suffix(conversion.size());
    return name;
}

}  // namespace

Variables Variables::ofPhone() {
    Variables variables;
    variables.m_own = {{"PHONEXT", settingAsText(eDATA_NVPHONEXT)},
                       {"IPADD", settingAsText(eDATA_IPADD)},
                       {"MACADDR", settingAsText(eDATA_MACADDR)},
                       {"MODEL", settingAsText(eDATA_MODEL)}};
    return variables;
}

void Variables::set(const std::string& name, const std::string& value) {
    if (m_values.size() < MAX_VARIABLES || m_values.contains(name))
        m_values[name] = truncated(value, MAX_VALUE_LENGTH);
}

const std::string& Variables::get(const std::string& name) const {
    static const std::string none;
    for (const auto* values : {&m_own, &m_values})
        if (const auto found = values->find(name); found != values->end())
            return found->second;
    return none;
}

std::string Variables::expand(std::string_view text) const {
    std::string expanded;
    size_t room = MAX_VALUE_LENGTH;
    for (size_t dollar; (dollar = text.find('$')) != text.npos;) {
        expanded += text.substr(0, dollar);
        text.remove_prefix(dollar);
        std::string_view rest = text.substr(1);
        if (rest.starts_with('$')) {
            expanded += '$';
            rest.remove_prefix(1);
        } else if (const auto name = takeName(rest)) {
            const std::string_view value = truncated(get(std::string(*name)), room);
            expanded += value;
            room -= value.size();
        } else {
            break;  // leaves the rest of the text unchanged
        }
        text = rest;
    }
    return expanded.append(text);
}

std::u16string Variables::expandShown(std::u16string_view text) const {
    return text.find(u'$') == text.npos ? std::u16string(text) : fromUtf8(expand(toUtf8(text)));
}

#include "manager/provisioning/http/httpMessage.h"

#include <algorithm>
#include <charconv>

#include "core/text/characterClass.h"
#include "core/text/takeUntil.h"

namespace {

auto named(std::string_view name) {
    return [name](const CHTTPHeaderInfo::Entry& entry) {
        return std::ranges::equal(entry.name, name, {}, toAsciiUpper, toAsciiUpper);
    };
}

std::string trimmed(std::string_view text) {
    const auto isBlank = [](unsigned char character) { return character <= ' '; };
    while (!text.empty() && isBlank(text.front()))
        text.remove_prefix(1);
    while (!text.empty() && isBlank(text.back()))
        text.remove_suffix(1);
    return std::string(text);
}

template <typename Number>
std::optional<Number> leadingNumber(std::string_view text) {
    Number number = 0;
    const bool isNumber = std::from_chars(text.data(), text.data() + text.size(), number).ec == std::errc();
    return isNumber && number >= 0 ? std::optional(number) : std::nullopt;
}

}  // namespace

CHTTPHeaderInfo CHTTPHeaderInfo::Parse(std::string_view raw) {
    CHTTPHeaderInfo headers;
    while (!raw.empty()) {
        std::string_view line = takeUntil(raw, '\n');
        if (line.starts_with("HTTP/")) {
            takeUntil(line, ' ');
            headers = {.statusCode = leadingNumber<int>(takeUntil(line, ' ')).value_or(0), .reason = trimmed(line)};
        } else if (line.find(':') != std::string_view::npos) {
            headers.entries.push_back({trimmed(takeUntil(line, ':')), trimmed(line)});
        }
    }
    return headers;
}

std::optional<std::string> CHTTPHeaderInfo::GetHeaderValue(std::string_view name) const {
    const auto entry = std::ranges::find_if(entries, named(name));
    return entry == entries.end() ? std::nullopt : std::optional(entry->value);
}

std::optional<int64_t> CHTTPHeaderInfo::GetHeaderIntValue(std::string_view name) const {
    return leadingNumber<int64_t>(GetHeaderValue(name).value_or(""));
}

void CHTTPHeaderInfo::SetHeaderValue(std::string_view name, std::string_view value) {
    if (const auto entry = std::ranges::find_if(entries, named(name)); entry != entries.end())
        entry->value = value;
    else
        entries.push_back({std::string(name), std::string(value)});
}

void CHTTPHeaderInfo::RemoveHeader(std::string_view name) {
    std::erase_if(entries, named(name));
}

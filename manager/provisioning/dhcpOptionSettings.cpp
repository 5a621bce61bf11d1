#include "manager/provisioning/dhcpOptionSettings.h"

#include <algorithm>
#include <cctype>
#include <mutex>
#include <set>

#include "core/log/eventLog.h"
#include "manager/data/setting.h"
#include "manager/provisioning/applyVariable.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr size_t MAX_TEXT_LENGTH = 351, MAX_NAME_LENGTH = 31, MAX_VALUE_LENGTH = 255;
constexpr size_t NPOS = std::string_view::npos;

RecursiveMutex namesMutex;  // guards namesOfDhcpV4; held while options are applied
std::set<std::string>& namesOfDhcpV4() {
    static NeverDestroyed<std::set<std::string>> names;
    return *names;
}

std::string_view trimmed(std::string_view text) {
    text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
    return text.substr(0, text.find_last_not_of(' ') + 1);
}

std::string nameOf(std::string_view text) {
    text.remove_prefix(text.rfind(',') + 1);  // a name before that comma has no value, and is ignored
    std::string name(trimmed(trimmed(text).substr(0, MAX_NAME_LENGTH)));
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return name;
}

std::string valueOf(std::string_view text) {
    std::string value(trimmed(text));
    if (std::erase(value, '"') == 0)
        std::erase(value, ' ');
    return value.substr(0, MAX_VALUE_LENGTH);
}

// The next "=" outside of quotes, and the last comma before it, where the current value ends.
struct Separators {
    size_t equals = NPOS, comma = NPOS;
};

Separators nextSeparators(std::string_view text) {
    Separators found;
    bool quoted = false;
    for (size_t at = 0; at < text.size() && found.equals == NPOS; ++at) {
        if (text[at] == '"')
            quoted = !quoted;
        else if (text[at] == ',' && !quoted)
            found.comma = at;
        else if (text[at] == '=' && !quoted)
            found.equals = at;
    }
    return found;
}

std::string withoutExtraCommas(const std::string& value) {
    std::string result;
    for (const char character : value)
        if (character != ',' || !(result.empty() || result.ends_with(',')))
            result += character;
    if (result.ends_with(','))
        result.pop_back();
    return result;
}

void applyAndRecord(std::string_view text) {
    for (const auto& [name, value] : readOptionPairs(text, "ProcDHCPvars")) {
        namesOfDhcpV4().insert(name);
        IPTapplyVariable(name, withoutExtraCommas(value), SET_BY_DHCP_OPTION);
    }
}

}  // namespace

std::vector<OptionPair> readOptionPairs(std::string_view text, const char* caller) {
    if (text.size() > MAX_TEXT_LENGTH)
        logInfo("ProcDHCPvars: Error in DHCP Settings");
    const size_t excess = text.size() - std::min(text.size(), MAX_TEXT_LENGTH);
    std::vector<OptionPair> pairs;
    for (size_t equals; (equals = text.find('=')) != NPOS;) {
        const std::string name = nameOf(text.substr(0, equals));
        text.remove_prefix(equals + 1);
        const Separators next = nextSeparators(text);
        if (next.equals != NPOS && next.comma == NPOS) {
            // The value is not logged, since it may be a secret.
            logWarning("%s() - Bad option format: %s=", caller, name.c_str());
            break;
        }
        const size_t length = next.equals == NPOS ? text.size() : next.comma;
        if (text.size() - length < excess)
            break;  // the value extends beyond MAX_TEXT_LENGTH
        pairs.push_back({name, valueOf(text.substr(0, length))});
        text.remove_prefix(length);
    }
    return pairs;
}

void ProcDHCPvars(std::string_view text) {
    applyDhcpOptions({}, text);
}

void applyDhcpOptions(std::string_view vendorOption, std::string_view siteOption) {
    std::lock_guard lock(namesMutex);
    namesOfDhcpV4().clear();
    applyAndRecord(vendorOption);
    applyAndRecord(siteOption);
}

void ProcDHCP6vars(std::string_view text) {
    constexpr int PREFERS_DHCPV6 = 6;
    const bool isPreferred = setting<eDATA_NVDHCPPREF>() == PREFERS_DHCPV6;
    std::lock_guard lock(namesMutex);
    for (const auto& [name, value] : readOptionPairs(text, "ProcDHCP6vars"))
        if (isPreferred || (!namesOfDhcpV4().empty() && !namesOfDhcpV4().contains(name)))
            IPTapplyVariable(name, value, SET_BY_DHCP_OPTION);
}

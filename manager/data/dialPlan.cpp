#include "manager/data/dialPlan.h"

#include <algorithm>
#include <mutex>

#include "platform/tasks/mutex.h"

namespace {

constexpr size_t MAX_NUMBER_LENGTH = 31;
constexpr size_t MAX_DIAL_STRING_LENGTH = 30;
constexpr size_t MAX_COUNTRY_CODE_LENGTH = 4;

Mutex planMutex;
DialPlan sitePlan;

bool setCode(std::string DialPlan::*code, std::string_view text, size_t shortest, size_t longest) {
    if (text.size() < shortest || text.size() > longest || !std::ranges::all_of(text, is_dialable_char))
        return false;
    std::lock_guard lock(planMutex);
    sitePlan.*code = text;
    return true;
}

bool setLength(int DialPlan::*length, int value, int least, int most) {
    if (value < least || value > most)
        return false;
    std::lock_guard lock(planMutex);
    sitePlan.*length = value;
    return true;
}

// Removes the country code from the text, with the "+" before it and the separator after it, and returns the code.
std::string_view takeCountryCode(std::string_view& text) {
    text.remove_prefix(std::ranges::find_if(text, is_dialable_char) - text.begin());
    const size_t digits = std::ranges::find_if_not(text, is_dialable_char) - text.begin();
    const std::string_view code = text.substr(0, std::min(digits, MAX_COUNTRY_CODE_LENGTH));
    text.remove_prefix(std::min(code.size() + (digits < MAX_COUNTRY_CODE_LENGTH ? 1 : 0), text.size()));
    return code;
}

// Returns whether a number that is longer than a national one still needs the prefix for an outside line. It may
// already begin with the prefixes.
bool lacksOutsideLine(std::string_view number, int length, const DialPlan& plan) {
    const int surplus = length - plan.nationalLength;
    const int longDistance = std::ssize(plan.longDistance);
    const int outsideLine = std::ssize(plan.outsideLine);
    if (surplus == longDistance && number.starts_with(plan.longDistance))
        return true;
    if (surplus == longDistance || surplus == outsideLine || surplus == outsideLine + longDistance)
        return !number.starts_with(plan.outsideLine);
    return surplus > outsideLine + longDistance;
}

std::string domesticPrefix(std::string_view number, const DialPlan& plan) {
    const int length = std::ssize(dialableCharacters(number));
    const bool isInternal =
        plan.internalLength < plan.nationalLength ? length <= plan.internalLength : length == plan.internalLength;
    if (isInternal || plan.internalLength == plan.nationalLength)
        return "";
    if (length == plan.nationalLength)
        return plan.outsideLine + plan.longDistance;
    return length < plan.nationalLength || lacksOutsideLine(number, length, plan) ? plan.outsideLine : "";
}

}  // namespace

DialPlan dialPlanRecord() {
    std::lock_guard lock(planMutex);
    return sitePlan;
}

bool dialplan_set_country_code(std::string_view text) {
    return setCode(&DialPlan::countryCode, text, 1, 3);
}

bool dialplan_set_outside_line_code(std::string_view text) {
    return setCode(&DialPlan::outsideLine, text, 0, 2);
}

bool dialplan_set_intl_access_code(std::string_view text) {
    return setCode(&DialPlan::internationalAccess, text, 0, 4);
}

bool dialplan_set_national_prefix(std::string_view text) {
    return setCode(&DialPlan::longDistance, text, 0, 1);
}

bool dialplan_set_national_length(int length) {
    return setLength(&DialPlan::internalLength, length, 3, 18);
}

bool dialplan_set_local_length(int length) {
    return setLength(&DialPlan::nationalLength, length, 5, 15);
}

bool is_dialable_char(char character) {
    return (character >= '0' && character <= '9') || character == '*' || character == '#' || character == ',';
}

std::string dialableCharacters(std::string_view text) {
    std::string dialable;
    std::ranges::copy_if(text, std::back_inserter(dialable), is_dialable_char);
    return dialable.substr(0, MAX_NUMBER_LENGTH);
}

std::string dial_string_from_e164(std::string_view number, const DialPlan& plan) {
    const auto start = std::ranges::find_if(number, [](char each) { return each == '+' || is_dialable_char(each); });
    number.remove_prefix(start - number.begin());
    if (dialableCharacters(number).empty())
        return "";
    const std::string country(number.starts_with('+') ? takeCountryCode(number) : plan.countryCode);
    const std::string prefix = country == plan.countryCode ? domesticPrefix(number, plan)
                                                           : plan.outsideLine + plan.internationalAccess + country;
    return (prefix + dialableCharacters(number)).substr(0, MAX_DIAL_STRING_LENGTH);
}

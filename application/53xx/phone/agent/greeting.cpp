#include "application/53xx/phone/agent/greeting.h"

#include <algorithm>

#include "application/53xx/phone/display/collapseSpaces.h"

namespace {

bool matches(const Greeting& greeting, const std::u16string& field) {
    const std::u16string& text = greeting.matchText;
    switch (greeting.match) {
        case Greeting::Match::anywhere:
            return field.find(text) != field.npos;
        case Greeting::Match::atStart:
            return field.starts_with(text);
        case Greeting::Match::atEnd:
            return field.ends_with(text);
        case Greeting::Match::wholeWords:
            return (field + u' ').starts_with(text + u' ');
    }
    return false;
}

// Returns the text after the colon, without spaces and punctuation.
std::u16string enteredDigits(const std::u16string& callerInfo) {
    const size_t colon = callerInfo.find(u':');
    std::u16string digits = colon == callerInfo.npos ? u"" : callerInfo.substr(colon + 1);
    std::erase_if(digits, [](char16_t unit) { return unit < u'0'; });
    return digits;
}

}  // namespace

const Greeting* greetingFor(const GreetedCall& call, const std::vector<Greeting>& greetings) {
    using Trigger = Greeting::Trigger;
    const std::u16string separator = u' ' + call.separator + u' ';
    const size_t split = call.display.find(separator);
    const std::u16string caller = collapseSpaces(call.display.substr(0, split));
    const std::u16string called =
        split == separator.npos ? u"" : collapseSpaces(call.display.substr(split + separator.size()));

    const auto first = [&](auto matchesCall) -> const Greeting* {
        const auto found = std::ranges::find_if(greetings, matchesCall);
        return found == greetings.end() ? nullptr : &*found;
    };
    if (const Greeting* byParty = first([&](const Greeting& each) {
            return (each.trigger == Trigger::caller && matches(each, caller)) ||
                   (each.trigger == Trigger::calledNumber && matches(each, called));
        }))
        return byParty;
    if (const Greeting* byDigits = first([&](const Greeting& each) {
            return each.trigger == Trigger::callerInfo && matches(each, enteredDigits(call.callerInfo));
        }))
        return byDigits;
    return first([&](const Greeting& each) {
        return each.trigger == Trigger::anyCall && (!each.needsAvailabilityButton || call.hasAvailabilityButton);
    });
}

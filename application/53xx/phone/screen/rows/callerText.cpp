#include "application/53xx/phone/screen/rows/callerText.h"

#include <algorithm>

#include "application/53xx/phone/screen/screenTexts.h"

namespace {

constexpr size_t MAX_LENGTH = 23;
constexpr char16_t FORWARDED = u'►';
constexpr std::u16string_view DIGITS = u"0123456789";

bool isNumber(std::u16string_view text) {
    return !text.empty() && text.find_first_not_of(DIGITS) == text.npos;
}

std::u16string truncated(const std::u16string& text, size_t units = MAX_LENGTH) {
    return text.size() > units ? text.substr(0, units - 1) + u'~' : text;
}

std::u16string orUnavailable(const std::u16string& text) {
    return text.empty() ? textOf(TEXT_UNAVAILABLE) : truncated(text);
}

// Returns caller and called party in one text. If one of them needs less than half the room, the other gets the rest.
std::u16string bothSides(const std::u16string& display) {
    constexpr size_t ROOM = 20;
    const size_t mark = display.find(FORWARDED);
    const std::u16string from = collapseSpaces(display.substr(0, mark)), to = collapseSpaces(display.substr(mark + 1));
    const auto roomBeside = [&](const std::u16string& other) { return ROOM - std::min(other.size(), ROOM / 2); };
    return truncated(from, roomBeside(to)) + u' ' + FORWARDED + u' ' + truncated(to, roomBeside(from));
}

std::u16string columns(const std::u16string& display, size_t first, size_t count) {
    return collapseSpaces(display.substr(std::min(first, display.size()), count));
}

std::u16string incomingName(const ButtonSnapshot& call, const std::u16string& display) {
    constexpr size_t TRAILING_NUMBER_COLUMN = 28;  // the text ends with the number if there are digits from here on
    if (call.partyName.empty())
        return call.partyNumber.empty() ? display : u"";
    const bool endsInNumber =
        columns(call.display, TRAILING_NUMBER_COLUMN, display.npos).find_first_of(DIGITS) != display.npos;
    return endsInNumber ? call.partyName : display;
}

std::u16string outgoingName(const ButtonSnapshot& call, const std::u16string& display) {
    const std::u16string name = collapseSpaces(display.substr(0, display.find_last_not_of(DIGITS) + 1));
    if (call.partyName.empty())
        return u"";
    return name.find(FORWARDED) != name.npos ? bothSides(name) : name;
}

}  // namespace

CallerText callerTextOf(const ButtonSnapshot& call, bool incoming) {
    constexpr size_t NUMBER_COLUMN = 16, NUMBER_WIDTH = 17;  // in a text that has name and number in two columns
    const std::u16string display = collapseSpaces(call.display);
    if (call.contactFound)
        return {call.partyName, call.partyNumber};
    if (isNumber(display))
        return {textOf(TEXT_UNAVAILABLE), truncated(display)};
    if (call.isPinCall)
        return {textOf(TEXT_PIN_CALL), textOf(TEXT_UNAVAILABLE)};
    if (incoming && display.find(FORWARDED) != display.npos)
        return {bothSides(display), orUnavailable(call.partyNumber)};
    const std::u16string number = columns(call.display, NUMBER_COLUMN, NUMBER_WIDTH);
    if (isNumber(number) && columns(call.display, NUMBER_COLUMN + NUMBER_WIDTH, 1).empty())
        return {orUnavailable(columns(call.display, 0, NUMBER_COLUMN - 1)), number};
    if (incoming)
        return {orUnavailable(incomingName(call, display)), orUnavailable(call.partyNumber)};
    return {orUnavailable(outgoingName(call, display)), truncated(call.partyNumber)};
}

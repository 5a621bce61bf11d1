#include "manager/ras/ccms/labelCollector.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int BUTTONS_OF_THE_PHONE = 24;
constexpr int BUTTONS_OF_THE_MODULES = 72;
constexpr size_t MAX_SEGMENTED_LENGTH = 13;

enum Flag : uint8_t {
    ON_A_MODULE = 0x01,
    FOR_ONE_BUTTON = 0x02,  // only alternate labels may have it
    NOT_IN_ALTERNATES = 0x1C,
    SEGMENT_MASK = 0x60,
    LONG = 0x80,
};
enum Segment : uint8_t { FIRST = 0x00, WHOLE = 0x20, LAST = 0x60 };

bool isForOneButton(const ccms::LabelElement& element) {
    return !element.alternate || element.flags & FOR_ONE_BUTTON;
}

bool isValid(const ccms::LabelElement& element) {
    if (element.number == 0 || element.flags & (element.alternate ? NOT_IN_ALTERNATES : FOR_ONE_BUTTON))
        return false;
    if (element.flags & LONG && element.rest.empty())
        return false;
    const int buttons = element.flags & ON_A_MODULE ? BUTTONS_OF_THE_MODULES : BUTTONS_OF_THE_PHONE;
    return !isForOneButton(element) || element.number <= buttons;
}

ServerLabel labelOf(const ccms::LabelElement& element, OctetView text) {
    using enum ServerLabel::Kind;
    return {element.alternate             ? alternate
            : element.flags & ON_A_MODULE ? module
                                          : phone,
            element.number - 1,
            static_cast<uint8_t>(element.flags & ~SEGMENT_MASK),
            {text.begin(), text.end()}};
}

}  // namespace

LabelCollector::Result LabelCollector::handle(const ccms::LabelElement& element) {
    if (!isValid(element))
        return {};
    const auto reply = [&](ProgramStatus status) {
        return isForOneButton(element) ? std::optional(status) : std::nullopt;
    };
    const int expected = std::exchange(m_incompleteButton, 0);
    if (element.flags & LONG)
        return {labelOf(element, element.rest.subspan(1)), reply(ProgramStatus::done)};
    switch (element.flags & SEGMENT_MASK) {
        case FIRST:
            m_segments.clear();
            m_incompleteButton = element.number;
            append(element.rest);
            return {};
        case LAST:
            if (expected != element.number)
                return {.reply = reply(ProgramStatus::segmentOfAnotherButton)};
            append(element.rest);
            return {labelOf(element, m_segments), reply(ProgramStatus::done)};
        case WHOLE:
            return {labelOf(element, element.rest), reply(ProgramStatus::done)};
    }
    return {.reply = reply(ProgramStatus::segmentOutOfOrder)};
}

void LabelCollector::append(OctetView segment) {
    m_segments.insert(m_segments.end(), segment.begin(), segment.end());
    m_segments.resize(std::min(m_segments.size(), MAX_SEGMENTED_LENGTH));
}

#include "platform/h323/q931/q931Message.h"

#include <algorithm>

namespace {
auto find(Q931Element element, auto& elements) {
    return std::find_if(elements.begin(), elements.end(), [&](const auto& other) { return other.element == element; });
}
}  // namespace

const std::vector<std::uint8_t>* q931_get_ie(Q931Element element, const Q931Message& message) {
    const auto found = find(element, message.elements);
    return found == message.elements.end() ? nullptr : &found->content;
}

std::vector<std::uint8_t>& q931_alloc_ie(Q931Element element, Q931Message& message) {
    const auto found = find(element, message.elements);
    if (found != message.elements.end())
        return found->content;
    message.elements.push_back({element, {}});
    return message.elements.back().content;
}

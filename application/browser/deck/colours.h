// The colours of the elements of a page, from their "style" attributes.
#pragma once

#include <cstdint>
#include <string_view>

struct WBColours {
    static constexpr uint32_t BLACK = 0x000000, WHITE = 0xffffff;

    uint32_t text = BLACK;
    uint32_t background = WHITE;
    bool operator==(const WBColours&) const = default;
};

// Returns the colours of an element with this style. `inherited` has the colours of the enclosing element, which apply
// unless the style sets others. An unknown colour name gives black text or a white background. A declaration without
// ":" is ignored, and so are all after it. "#fff" is read as "#000fff".
WBColours parseColours(std::string_view style, const WBColours& inherited);

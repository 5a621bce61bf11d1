// The colours of the parts of a page, which its author sets by "style" attributes.
#pragma once

#include <cstdint>
#include <string_view>

struct WBColours {
    static constexpr uint32_t BLACK = 0x000000, WHITE = 0xffffff;

    uint32_t text = BLACK;
    uint32_t ground = WHITE;
    bool operator==(const WBColours&) const = default;
};

// Returns the colours of a part with this style. What the style does not set is taken from `outer`, the colours of the
// part around it. An unknown colour name gives black text or a white ground. A declaration without ":" is ignored, and
// so are all that follow it. "#fff" is read as "#000fff".
WBColours readStyle(std::string_view style, const WBColours& outer);

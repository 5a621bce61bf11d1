// The colours that a page's author gives to its parts, by "style" attributes.
#pragma once

#include <cstdint>
#include <string_view>

struct WBColours {
    static constexpr uint32_t BLACK = 0x000000, WHITE = 0xffffff;

    uint32_t text = BLACK;
    uint32_t ground = WHITE;
    bool operator==(const WBColours&) const = default;
};

// Those of a part with this style inside one with the outer colours. A declaration without ":" ends the style.
WBColours readStyle(std::string_view style, const WBColours& outer);

// The colours of the display, by index.
#pragma once

#include <cstdint>

constexpr int COLOUR_WHITE = 0;
constexpr int COLOUR_BLACK = 3;
constexpr int COLOUR_HIGHLIGHT = 15;
constexpr int COLOUR_SELECTED_ROW = 22;
constexpr int COLOUR_NONE = 65793;  // not set: nothing is painted

// 0xAARRGGBB: transparent for COLOUR_NONE, black for an index that the palette does not have.
uint32_t paletteColour(int index);

// The colours of the display. Widgets name a colour by its index in the palette.
#pragma once

#include <cstdint>

constexpr int COLOUR_WHITE = 0;
constexpr int COLOUR_GREY = 1;
constexpr int COLOUR_DARK_GREY = 2;
constexpr int COLOUR_BLACK = 3;
constexpr int COLOUR_DARK_RED = 7;
constexpr int COLOUR_GREEN = 11;
constexpr int COLOUR_RED = 13;
constexpr int COLOUR_HIGHLIGHT = 15;  // yellow, for example behind a line of text entry
constexpr int COLOUR_DARKEST_GREY = 16;
constexpr int COLOUR_GREY_BLUE = 17;
constexpr int COLOUR_SELECTED_ROW = 22;  // light blue
constexpr int COLOUR_LIGHT_GREY = 24;
constexpr int COLOUR_NONE = 65793;  // paints nothing

// Returns the colour as 0xAARRGGBB: transparent for COLOUR_NONE, black for an invalid index.
uint32_t paletteColour(int index);

/*
 * Turns a palette index into an opaque colour by adding the alpha byte to a table of 0xRRGGBB
 * values.
 */
#include "manager/graphics/display/palette.h"

#include <array>

namespace {
constexpr uint32_t BLACK = 0xff000000;
constexpr std::array<uint32_t, 25> PALETTE = {
    0xffffff, 0x777777, 0x545454, 0x000000, 0x0000a8,  // 0 white, 3 black
    0x00a800, 0x00a8a8, 0xa00000, 0xa800a8, 0xa85400,  //
    0x5454ff, 0x54ff54, 0x54ffff, 0xff5454, 0xff54ff,  //
    0xffff73, 0x383838, 0x828fa4, 0xff8232, 0x4096a0,  //
    0x666666, 0xdc3e41, 0x94cdfc, 0x000000, 0xc8ccc8,  //
};
}  // namespace

uint32_t paletteColour(int index) {
    // Must come before the range check, which would turn 65793 into black.
    if (index == COLOUR_NONE)
        return 0;
    if (index < 0 || index >= static_cast<int>(PALETTE.size()))
        return BLACK;
    // Index 7, for example, gives 0xff000000 | 0xa00000 = 0xffa00000.
    return BLACK | PALETTE[index];
}

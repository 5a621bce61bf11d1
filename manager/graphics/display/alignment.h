// Aligns a text or a picture in its box: left, centred or right.
#pragma once

#include <algorithm>

#include "manager/graphics/display/geometry.h"

enum Alignment { ALIGN_CENTRE = 1, ALIGN_LEFT = 2, ALIGN_RIGHT = 3 };

// Returns the left edge for something of this width. What is wider than the box starts at the left edge of the box. An
// invalid alignment is treated as ALIGN_LEFT.
inline int alignedLeft(int alignment, const CRect& box, int width) {
    const int room = std::max(0, box.width() - width);
    if (alignment == ALIGN_RIGHT)
        return box.left + room;
    return alignment == ALIGN_CENTRE ? box.left + room / 2 : box.left;
}

// Where a text or a picture stands in its box.
#pragma once

#include <algorithm>

#include "manager/graphics/display/geometry.h"

enum Alignment { ALIGN_CENTRE = 1, ALIGN_LEFT = 2, ALIGN_RIGHT = 3 };  // any other value: left

// What is wider than the box begins at its left.
inline int alignedLeft(int alignment, const CRect& box, int width) {
    const int room = std::max(0, box.width() - width);
    if (alignment == ALIGN_RIGHT)
        return box.left + room;
    return alignment == ALIGN_CENTRE ? box.left + room / 2 : box.left;
}

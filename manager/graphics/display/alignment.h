// Places a text or a picture in its box: at the left, in the centre or at the right.
#pragma once

#include <algorithm>

#include "manager/graphics/display/geometry.h"

enum Alignment { ALIGN_CENTRE = 1, ALIGN_LEFT = 2, ALIGN_RIGHT = 3 };

// The left edge for something of that width, in pixels. Something wider than the box begins at the box's left edge.
// A number that is no Alignment counts as ALIGN_LEFT.
inline int alignedLeft(int alignment, const CRect& box, int width) {
    const int room = std::max(0, box.width() - width);
    if (alignment == ALIGN_RIGHT)
        return box.left + room;
    return alignment == ALIGN_CENTRE ? box.left + room / 2 : box.left;
}

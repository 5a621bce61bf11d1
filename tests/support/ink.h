// Detects whether anything is drawn in a part of a picture.
#pragma once

#include <QImage>

#include "manager/graphics/display/geometry.h"

// Returns true if the area has a dark pixel.
inline bool hasInk(const QImage& picture, const CRect& area) {
    for (int y = area.top; y <= area.bottom; ++y)
        for (int x = area.left; x <= area.right; ++x)
            if (qGray(picture.pixel(x, y)) < 128)
                return true;
    return false;
}

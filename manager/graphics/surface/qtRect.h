// Converts a CRect to a QRect.
#pragma once

#include <QRect>

#include "manager/graphics/display/geometry.h"

inline QRect toQt(const CRect& rect) {
    return {rect.left, rect.top, rect.width(), rect.height()};
}

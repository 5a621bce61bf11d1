// Codes for text sizes. Their size in pixels depends on the model (fontTable.cpp). Where a code is expected, a positive
// number is a size in pixels. The font "Large" has only one size.
#pragma once

enum FontSizeCode : int {
    FONT_ORDINARY = 0,  // also any negative number that is not listed here
    FONT_CLOCK = -1,
    FONT_MEDIUM = -2,  // as large as FONT_ORDINARY on every model
    FONT_SMALL = -3,
    FONT_TOUCH = -5,         // 20 pixels on every model
    FONT_UNCHANGED = -6,     // only for CWidget::setFont: keeps the widget's current text size
    FONT_ABOVE_MEDIUM = -7,  // 3 pixels larger than FONT_MEDIUM
};

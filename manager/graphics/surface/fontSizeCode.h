// Codes for the sizes of texts. Each model has its own number of pixels for a code (fontTable.cpp). Where a code is
// expected, a number above 0 means that many pixels. The font "Large" has only one size.
#pragma once

enum FontSizeCode : int {
    FONT_ORDINARY = 0,  // numbers below 0 that are not listed here mean the same
    FONT_CLOCK = -1,
    FONT_MEDIUM = -2,  // as large as FONT_ORDINARY on every model
    FONT_SMALL = -3,
    FONT_TOUCH = -5,         // 20 pixels on every model
    FONT_UNCHANGED = -6,     // only for CWidget::setFont: the widget's present text size
    FONT_ABOVE_MEDIUM = -7,  // 3 pixels more than FONT_MEDIUM
};

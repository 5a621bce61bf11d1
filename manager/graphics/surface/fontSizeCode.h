// The sizes of text that every model has, each in pixels of its own. A code above 0 is itself a size in pixels.
#pragma once

enum FontSizeCode : int {
    FONT_ORDINARY = 0,  // and every other code below 0
    FONT_CLOCK = -1,
    FONT_MEDIUM = -2,
    FONT_SMALL = -3,
    FONT_TOUCH = -5,
    FONT_UNCHANGED = -6,  // only for CWidget::setFont
    FONT_ABOVE_MEDIUM = -7,
};

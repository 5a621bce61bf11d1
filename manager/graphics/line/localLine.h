// A line of the phone's own screens, for example while it starts. It shows a text, or a row of dots for progress.
#pragma once

#include "manager/graphics/line/line.h"

class CLocalLine : public CLine {
public:
    CLocalLine(int index, const DisplayLayout& layout);  // `index` counts the lines of the screen from 0

    // The next repaint() shows only the dots from `first` to `last`. They count from 0 to 19. Call
    // setLineMode(LINE_PROGRESS_DOTS) first.
    void setDotRange(int first, int last);

protected:
    int getFillColor() const override { return COLOUR_NONE; }
    int getTextColor() const override { return COLOUR_BLACK; }
};

// A line of the phone's own screens, for example during startup. It shows a text, or a row of dots for progress.
#pragma once

#include "manager/graphics/line/line.h"

class CLocalLine : public CLine {
public:
    CLocalLine(int index, const DisplayLayout& layout);  // `index` is the position of the line on the screen, from 0

    // Sets the dots that the next repaint() shows, from 0 to 19. Call setLineMode(LINE_PROGRESS_DOTS) first.
    void setDotRange(int first, int last);

protected:
    int getFillColor() const override { return COLOUR_NONE; }
    int getTextColor() const override { return COLOUR_BLACK; }
};

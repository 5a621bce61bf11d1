// A line of the phone's own screens, for example while it starts. It shows a text, or a row of dots for progress.
#pragma once

#include "manager/graphics/line/line.h"

class CLocalLine : public CLine {
public:
    CLocalLine(int index, const DisplayLayout& layout);

    void setDotRange(int first, int last);  // which dots show, from 0; needs the template LINE_PROGRESS_DOTS

protected:
    int getFillColor() const override { return COLOUR_NONE; }
    int getTextColor() const override { return COLOUR_BLACK; }
};

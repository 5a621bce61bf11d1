// A line of the phone's own screens, which can also show a row of progress dots.
#pragma once

#include "manager/graphics/line/line.h"

class CLocalLine : public CLine {
public:
    CLocalLine(int index, const DisplayLayout& layout);

    void setDotRange(int first, int last);

protected:
    int getFillColor() const override { return COLOUR_NONE; }
    int getTextColor() const override { return COLOUR_BLACK; }
};

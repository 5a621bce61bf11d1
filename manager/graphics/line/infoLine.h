// The information line of the call-centre panels: a text below the title, for the agents.
#pragma once

#include "manager/graphics/line/line.h"

class CInfoLine : public CLine {
public:
    explicit CInfoLine(const DisplayLayout& layout);

    void repaint() override;

protected:
    int getFillColor() const override;
    int getTextColor() const override { return COLOUR_BLACK; }
};

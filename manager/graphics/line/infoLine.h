// The line below the title in call-centre panels. It shows agents the display text of the call server.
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

// A line of the phone's own screens, which can also show a row of progress dots.
#pragma once

#include "manager/graphics/line/line.h"

class CLocalLine : public CLine {
public:
    CLocalLine(int index, const DisplayLayout& layout);

    void setDotRange(int first, int last);

protected:
    int getBackgroundImage(std::string& name, CRect& crop) override;
    void paintLine() override;
    void paintBackground() override;
    void paintBackgroundOrFill() override;
    int getBorderColor() const override;
    int getFillColor() const override;
    int getSelectedBorderColor() const override;
    int getSelectedFillColor() const override;
    int getTextColor() const override;
    int getSelectedTextColor() const override;

private:
    int m_nIndex;
};

// The information line of the call-centre panels.
#pragma once

#include "manager/graphics/line/line.h"

class CInfoLine : public CLine {
public:
    explicit CInfoLine(const DisplayLayout& layout);

    void repaint() override;
    void setPlainStyle(bool plain);

protected:
    int getBackgroundImage(std::string& name, CRect& crop) override;
    void paintLine() override;
    void paintBackground() override;
    int getBorderColor() const override;
    int getFillColor() const override;
    int getSelectedBorderColor() const override;
    int getSelectedFillColor() const override;
    int getTextColor() const override;
    int getSelectedTextColor() const override;

private:
    bool m_bPlain = false;
};

// The line at the top of every panel: title, sub-title and the icon at its right end.
#pragma once

#include "manager/graphics/line/line.h"

class CTitleLine : public CLine {
public:
    explicit CTitleLine(const DisplayLayout& layout);

    void repaint() override;

    void setPlainStyle(bool plain);
    void setTitleIconType(int type);  // 0 none, 1 arrows both ways, 2 left, 3 right
    void setSubTitleAlignment(int type);
    void setEditIndicator(int editType, bool repaint);  // 0: the title icon again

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
    int m_nTitleIconType = 0;
};

// A row of a list.
#pragma once

#include "manager/graphics/line/line.h"

class CAppLine : public CLine {
public:
    CAppLine(int row, const DisplayLayout& layout);

    // Style 0 (8, 17): a row of the list; 5: on a local panel; 6: in the browser's page. Answers 1, or -1 for another.
    int setLineType(int row, int type);
    int setDefaultLineType(int row) { return setLineType(row, 0); }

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

    int m_nStyle = 0;
};

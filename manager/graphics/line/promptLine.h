// The line that tells the user what to do, on screens that have one of their own for it.
#pragma once

#include "manager/graphics/line/line.h"

class CPromptLine : public CLine {
public:
    explicit CPromptLine(const DisplayLayout& layout);

    void setPromptField();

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
};

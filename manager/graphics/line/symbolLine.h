// The candidate strip: the characters that the tapped key goes through, with the current one marked.
#pragma once

#include "manager/graphics/line/line.h"

class CSymbolLine : public CLine {
public:
    static CSymbolLine* getInstance();  // the only one, made on first use
    CSymbolLine();

    int setLineMode(int templateId) override;
    int setCandidates(int inputMethod, int key, int row, bool repaint);
    int setCandidateMark(int index, bool repaint);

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

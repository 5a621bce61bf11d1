// The candidate strip: the characters that the tapped key goes through, with the current one marked.
//
// It stands in place of the prompt of the panel that it lies on.
#pragma once

#include <string_view>

#include "manager/graphics/line/line.h"

class CSymbolLine : public CLine {
public:
    static CSymbolLine* getInstance();  // the only one, made on first use
    CSymbolLine();

    int setLineMode(int templateId) override;
    int setCandidates(std::u16string_view characters, bool repaint);
    int setCandidateMark(int index, bool repaint);  // from 0

protected:
    void paintLine() override { paintEntry(); }
    int getFillColor() const override;
    int getTextColor() const override;

private:
    explicit CSymbolLine(const DisplayLayout& layout);
    void takePlaceOfPrompt();
};

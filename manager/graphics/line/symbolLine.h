// The candidate strip: while the user types on the dial pad, it shows the characters of the tapped key, with the
// current one marked. During a contact search it is the background of the line in which the user types the name. The
// strip replaces the panel's prompt.
#pragma once

#include <string_view>

#include "manager/graphics/line/line.h"

class CSymbolLine : public CLine {
public:
    static CSymbolLine* getInstance();  // shared by all panels
    CSymbolLine();                      // for getInstance() and tests

    // All return 1.
    int setLineMode(int templateId) override;  // LINE_CANDIDATES, or searchTemplate() to search the contacts
    int setCandidates(std::u16string_view characters, bool repaintNow);
    int setCandidateMark(int index, bool repaintNow);  // `index` is that of a character, from 0

protected:
    void paintLine() override { paintEntry(); }
    int getFillColor() const override;
    int getTextColor() const override;

private:
    explicit CSymbolLine(const DisplayLayout& layout);
    void replacePrompt();
};

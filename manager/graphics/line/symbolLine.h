// The candidate strip: while the user taps a key of the dial pad to type a text, it shows the characters of that key,
// with the current one marked. While the user searches the contacts, it lies behind the line in which they type the
// name. The strip takes the place of the panel's prompt.
#pragma once

#include <string_view>

#include "manager/graphics/line/line.h"

class CSymbolLine : public CLine {
public:
    static CSymbolLine* getInstance();  // the strip that all panels share
    CSymbolLine();                      // for getInstance() and tests

    // These return 1.
    int setLineMode(int templateId) override;  // LINE_CANDIDATES, or searchTemplate() to search the contacts
    int setCandidates(std::u16string_view characters, bool repaintNow);
    int setCandidateMark(int index, bool repaintNow);  // marks one of the characters, from 0

protected:
    void paintLine() override { paintEntry(); }
    int getFillColor() const override;
    int getTextColor() const override;

private:
    explicit CSymbolLine(const DisplayLayout& layout);
    void replacePrompt();
};

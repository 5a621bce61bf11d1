/*
 * Runs a single strip that takes the place of the prompt on whichever panel is its parent. Setting
 * a mode or new candidates first adopts that parent's layout and prompt position, because the
 * panel may have changed since the last use. setCandidates() writes the characters at a fixed
 * spacing, on which setCandidateMark() relies to find one of them again.
 */
#include "manager/graphics/line/symbolLine.h"

#include <string>

#include "manager/graphics/line/searchTemplate.h"
#include "manager/resources/texts/textIds.h"
#include "platform/lifetime/neverDestroyed.h"

CSymbolLine* CSymbolLine::getInstance() {
    DisplayLock lock;
    static NeverDestroyed<CSymbolLine> line;
    return &*line;
}

CSymbolLine::CSymbolLine() : CSymbolLine(ordinaryLayout()) {}

CSymbolLine::CSymbolLine(const DisplayLayout& layout) : CLine(layout.promptLine, layout.lineMargins, layout) {
    m_name = "CSymbolLine";
    m_nTemplateId = LINE_CANDIDATES;
    m_fontSizeCode = FONT_SMALL;
}

void CSymbolLine::replacePrompt() {
    // Without a parent there is no layout to adopt, and the strip stays where it was.
    if (!parentItem())
        return;
    m_layout = parentItem()->layout();
    m_margins = m_layout.lineMargins;
    setGeometryRect(m_layout.promptLine);
}

int CSymbolLine::setLineMode(int templateId) {
    DisplayLock lock;
    replacePrompt();
    m_nTemplateId = templateId;
    if (templateId == LINE_EDIT_NAME || templateId == LINE_EDIT_NAME_MEDIUM) {
        setFieldMLS(TEXT_SEARCH_FOR, SEARCH_LABEL_FIELD);
        // Removes whatever text the field held before, so that a new search starts empty.
        setFieldText(nullptr, SEARCH_TEXT_FIELD);
    }
    return 1;
}

int CSymbolLine::setCandidates(std::u16string_view characters, bool repaintNow) {
    std::u16string text = u"[";
    for (const char16_t candidate : characters)
        text += {u' ', candidate};
    text += u" ]";
    DisplayLock lock;
    replacePrompt();
    setFieldText(text.c_str(), 0);
    if (repaintNow)
        repaint();
    return 1;
}

int CSymbolLine::setCandidateMark(int index, bool repaintNow) {
    DisplayLock lock;
    // In "[ a b c ]" the characters stand at every second position from 2: index 0 is at 2 and
    // index 2 at 6. A change to the spacing in setCandidates() must be repeated here.
    setFieldMark(0, 2 * index + 2, 1);
    if (repaintNow)
        repaint();
    return 1;
}

int CSymbolLine::getFillColor() const {
    return entryColour();
}

int CSymbolLine::getTextColor() const {
    return entryColour() == COLOUR_BLACK ? COLOUR_WHITE : COLOUR_BLACK;
}

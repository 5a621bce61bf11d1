#include "manager/graphics/line/symbolLine.h"

#include <string>

#include "core/modelType.h"

namespace {
constexpr int CANDIDATES = 147;
constexpr int SEARCH = 68;
constexpr int SEARCH_MEDIUM = 69;
}  // namespace

CSymbolLine* CSymbolLine::getInstance() {
    DisplayLock lock;
    static CSymbolLine& line = *new CSymbolLine;
    return &line;
}

CSymbolLine::CSymbolLine() : CSymbolLine(displayLayout(eModelType, ScreenStyle::ordinary)) {}

CSymbolLine::CSymbolLine(const DisplayLayout& layout) : CLine(layout.promptLine, layout.lineMargins, layout) {
    constexpr int SMALL_TEXT = -3;
    m_name = "CSymbolLine";
    m_nTemplateId = CANDIDATES;
    m_fontSizeCode = SMALL_TEXT;
}

void CSymbolLine::takePlaceOfPrompt() {
    if (!parentItem())
        return;
    m_layout = parentItem()->layout();
    m_margins = m_layout.lineMargins;
    setGeometryRect(m_layout.promptLine);
}

int CSymbolLine::setLineMode(int templateId) {
    constexpr int SEARCH_FOR = 641;
    constexpr int LABEL = 1, EDITED_TEXT = 4;
    DisplayLock lock;
    takePlaceOfPrompt();
    m_nTemplateId = templateId;
    if (templateId == SEARCH || templateId == SEARCH_MEDIUM) {
        setFieldMLS(SEARCH_FOR, LABEL);
        setFieldText(nullptr, EDITED_TEXT);
    }
    return 1;
}

int CSymbolLine::setCandidates(std::u16string_view characters, bool repaintNow) {
    std::u16string text = u"[";
    for (const char16_t candidate : characters)
        text += {u' ', candidate};
    text += u" ]";
    DisplayLock lock;
    takePlaceOfPrompt();
    setFieldText(text.c_str(), 0);
    if (repaintNow)
        repaint();
    return 1;
}

int CSymbolLine::setCandidateMark(int index, bool repaintNow) {
    DisplayLock lock;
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

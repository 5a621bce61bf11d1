/*
 * Shows the prompt and, where the line has a fill colour of its own, closes it with a black line
 * along the bottom edge. hasSeparator() decides both whether that line is drawn and whether the
 * text gives up a pixel for it, so the two cannot disagree.
 */
#include "manager/graphics/line/promptLine.h"

CPromptLine::CPromptLine(const DisplayLayout& layout) : CLine(layout.promptLine, layout.lineMargins, layout) {
    m_name = "CPromptLine";
    m_nTemplateId = LINE_PROMPT;
}

void CPromptLine::setPromptField() {
    setLineMode(LINE_PROMPT_FIELD);
}

bool CPromptLine::hasSeparator() const {
    return getFillColor() != COLOUR_NONE;
}

void CPromptLine::paintLine() {
    CLine::paintLine();
    // Drawn after the base class has painted, so that it lies on top of the line's own background.
    if (hasSeparator())
        m_surface->DrawLine(0, height() - 1, width() - 1, height() - 1, COLOUR_BLACK);
}

int CPromptLine::textBottom() const {
    return CLine::textBottom() - (hasSeparator() ? 1 : 0);
}

// On the 320 x 240 display, the background picture of the panel shows through.
int CPromptLine::getFillColor() const {
    return m_layout.kind == DisplayLayout::medium ? COLOUR_NONE : COLOUR_WHITE;
}

int CPromptLine::getTextColor() const {
    return m_layout.colour ? COLOUR_GREY_BLUE : COLOUR_BLACK;
}

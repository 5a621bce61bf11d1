#include "manager/graphics/screen/messageText.h"

#include <algorithm>

#include "manager/graphics/screen/textMeasure.h"
#include "manager/graphics/surface/textPositions.h"

namespace {

constexpr int RIGHT_MARGIN = 4;

CRect withScrollBar(const DisplayLayout& layout) {
    return {0, layout.listArea.top, layout.listArea.right, layout.listArea.bottom};
}

// The box of the message, aligned with the texts of a list.
CRect textBox(const DisplayLayout& layout, int top, int height) {
    return {layout.listArea.left + layout.rowMargins.left, top, layout.listArea.right - RIGHT_MARGIN, top + height - 1};
}

// Adds a mark to a line of a right-to-left paragraph that begins with a Latin word, since the line would otherwise be
// laid out left to right.
std::u16string inDirectionOfParagraph(const WrappedLine& line) {
    constexpr char16_t RIGHT_TO_LEFT_MARK = u'\u200F';
    return line.rightToLeft && !runsRightToLeft(line.text) ? RIGHT_TO_LEFT_MARK + line.text : line.text;
}

}  // namespace

MessageText::MessageText(const DisplayLayout& layout) : CWidget(withScrollBar(layout), true, layout) {
    m_name = "MessageText";
    m_running = true;
    m_scrollBar =
        makeWidget<CScrollBar>(*this, CRect{layout.scrollBarLeft, 0, layout.scrollBarRight, height() - 1}, layout);
    m_scrollBar->setParentItem(this);
}

void MessageText::setText(const UNICODE_CHAR* text) {
    DisplayLock lock;
    const RowFont font;
    m_lines = wrapText(text ? text : u"", textBox(m_layout, 0, height()).width());
    m_lineHeight = m_surface->GetTextHeight();
    m_firstLine = 0;
    repaint();
}

void MessageText::scroll(int lines) {
    DisplayLock lock;
    m_firstLine = std::clamp(m_firstLine + lines, 0, std::max(0, getLineCount() - getScreenLineCount()));
    repaint();
}

int MessageText::getScreenLineCount() const {
    return std::max(1, height() / m_lineHeight);
}

void MessageText::draw() {
    const int last = std::min(getLineCount(), m_firstLine + getScreenLineCount());
    for (int i = m_firstLine; i < last; ++i)
        drawTextRun({.text = inDirectionOfParagraph(m_lines[i]),
                     .alignment = m_lines[i].rightToLeft ? ALIGN_RIGHT : ALIGN_LEFT,
                     .box = textBox(m_layout, (i - m_firstLine) * m_lineHeight, m_lineHeight)});
}

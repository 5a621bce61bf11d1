#include "manager/graphics/screen/messageText.h"

#include <algorithm>

#include "manager/graphics/surface/taskFont.h"
#include "manager/graphics/surface/textWrap.h"

namespace {

constexpr int MARGIN = 4;

CRect listArea(const DisplayLayout& layout) {
    const CRect& last = layout.listLine[layout.listLineCount - 1];
    return {0, layout.listLine[0].top, last.right, last.bottom};
}

}  // namespace

MessageText::MessageText(const DisplayLayout& layout) : CWidget(listArea(layout), true, layout) {
    m_name = "MessageText";
    m_running = true;
    m_scrollBar =
        makeWidget<CScrollBar>(*this, CRect{layout.scrollBarLeft, 0, layout.scrollBarRight, height() - 1}, layout);
    m_scrollBar->setParentItem(this);
}

void MessageText::setText(const UNICODE_CHAR* text) {
    DisplayLock lock;
    TaskFont& font = TaskFont::ofCaller();
    const int callersSize = font.pixelSize();
    font.setSize(0);  // in which it is drawn
    m_lines = wrapText(text ? text : u"", width() - m_layout.scrollBarRight - 2 * MARGIN);
    m_lineHeight = font.lineHeight();
    m_firstLine = 0;
    font.setSize(callersSize);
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
    for (int i = m_firstLine; i < last; ++i) {
        const CRect box =
            CRect::ofSize(m_layout.scrollBarRight + MARGIN, (i - m_firstLine) * m_lineHeight, width(), m_lineHeight);
        drawTextRun({.text = m_lines[i], .box = {box.left, box.top, width() - MARGIN, box.bottom}});
    }
}

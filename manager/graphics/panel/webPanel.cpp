/*
 * Paints the part of the browser page that fits on the screen, beside a scroll bar.
 * setScrollPosition() first publishes the pending drawing with showBrowserPage(), then stores the
 * position and asks for repaints; draw() cuts the matching window out of the published image. The
 * position is written under the display lock, and the getters offer it to the scroll bar.
 */
#include "manager/graphics/panel/webPanel.h"

#include <QImage>

#include "manager/graphics/screen/browserPage.h"

CWebPanel::CWebPanel(int viewIndex, int panelId, const DisplayLayout& layout) : CPanel(viewIndex, panelId, layout) {
    m_name = "CWebPanel";
    const CRect bar = {layout.scrollBarLeft, layout.webImage.top, layout.scrollBarRight, layout.webImage.bottom};
    m_pScrollBar = makeWidget<CScrollBar>(*this, bar, layout);
    m_pScrollBar->start();
    m_pScrollBar->setParentItem(this);
}

CWebPanel::~CWebPanel() = default;

int CWebPanel::getScreenLineCount() const {
    return m_layout.listLineCount;
}

int CWebPanel::setTitleIconType(int type) {
    DisplayLock lock;
    m_pTitleLine->setTitleIconType(type);
    return 1;
}

int CWebPanel::setEditModeForInput(int type, int lineIndex, bool plainTextColour, bool plainBackground) {
    constexpr int NONE = 0;
    DisplayLock lock;
    const int result = setEditMode(type, lineIndex, CAppLine::PAGE_ROW, CSoftkeyPanel::EDIT_SET_DONE);
    if (m_pEditLine) {
        // The text is not black only on a large display with `plainTextColour` set. Only then can
        // the background become COLOUR_BLACK, so text and background never both get that value.
        const bool black = !plainTextColour || !m_layout.isLarge();
        m_pEditLine->setTextColor(black ? COLOUR_BLACK : NONE);
        m_pEditLine->setTextBackgroundColor(black || plainBackground ? NONE : COLOUR_BLACK);
        m_pEditLine->repaint();
    }
    return result;
}

void CWebPanel::setScrollPosition(int firstVisibleLine, int linesOfPage) {
    DisplayLock lock;
    showBrowserPage();
    m_firstVisibleLine = firstVisibleLine;
    m_lineCount = linesOfPage;
    repaint();
    m_pScrollBar->repaint();
}

// Draws the part of the page that starts with the first visible line.
void CWebPanel::draw() {
    CPanel::draw();
    const std::shared_ptr<const QImage> page = shownBrowserPage();
    if (!page)
        return;
    const int lineHeight = m_layout.listBox[0].height();
    const int linesLeft = m_lineCount - m_firstVisibleLine;
    // Near the end of a scrolled page the window shrinks to the lines that are left: with 8 lines
    // on the screen, 20 on the page and 15 as the first one, 5 are drawn. An unscrolled page gets
    // the full window even if it is shorter.
    const bool atEnd = m_firstVisibleLine > 0 && linesLeft > 0 && linesLeft < m_layout.listLineCount;
    const int lines = atEnd ? linesLeft : m_layout.listLineCount;
    const QRect window(0, lineHeight * m_firstVisibleLine, m_layout.webImage.width(), lineHeight * lines);
    const QRect part = window.intersected(page->rect());
    if (part.isEmpty())
        return;
    m_surface->DrawQImage(m_layout.webImage.left, m_layout.webImage.top, page->copy(part));
    recordBrowserTexts(m_layout.webImage.left, m_layout.webImage.top, m_firstVisibleLine, lines);
}

#include "manager/graphics/screen/scrollPanel.h"

#include <algorithm>

#include "manager/graphics/line/zpxLine.h"

namespace {
constexpr int TITLE_TEMPLATE = 12;
constexpr int TITLE_TEMPLATE_MEDIUM = 14;
}  // namespace

CScrollPanel::CScrollPanel(int viewIndex, int panelId, int capacity, const DisplayLayout& layout)
    : CSelectionPanel(viewIndex, panelId, layout),
      m_capacity(capacity == AUTOMATIC ? DEFAULT_LINES : capacity),
      m_position(layout.listLineCount),
      m_givenPosition(layout.listLineCount) {
    m_name = "CScrollPanel";
    if (layout.infoLine != layout.titleLine) {
        m_pExtraLine = makeWidget<CInfoLine>(layout);
        m_pExtraLine->setParentItem(this);
    }
    createScrollBar();
}

void CScrollPanel::setScrollInterface(CInterfaceScrollPanel* screen) {
    DisplayLock lock;
    m_screen = screen;
}

// --- Lines: asked for without the lock, shown under it ---

bool CScrollPanel::isShown() const {
    DisplayLock lock;
    return m_started && !m_suspended;
}

void CScrollPanel::update(Ask ask) {
    if (!isShown())
        return;
    askForLines(ask);
    showLines();
}

void CScrollPanel::askForLines(Ask ask) {
    if (DisplayLock::heldByCaller())
        return;
    CInterfaceScrollPanel* screen = nullptr;
    std::vector<int> lines;
    unsigned question = 0;
    {
        DisplayLock lock;
        screen = m_screen;
        lines = linesToAsk(ask);
        question = ++m_questions;
    }
    for (const int line : lines) {
        const StatusLineRecord* answer = screen ? screen->cbLineUpdate(getViewIndex(), getPanelId(), line) : nullptr;
        if (!answer)
            continue;
        auto record = std::make_shared<const StatusLineRecord>(*answer);
        DisplayLock lock;
        if (line < getLineCount() && question > m_lines[line].question)
            m_lines[line] = {m_lines[line].type, std::move(record), question, m_lines[line].changed};
    }
}

std::vector<int> CScrollPanel::linesToAsk(Ask ask) const {
    std::vector<int> lines;
    for (int line = m_position.getFirstVisibleLine(); m_position.isVisible(line); ++line) {
        const Line& known = m_lines[line];
        if (known.isStale() || (ask == Ask::changing && known.record->refresh))
            lines.push_back(line);
    }
    return lines;
}

void CScrollPanel::showLines() {
    DisplayLock lock;
    if (!m_suspended)
        fillRows();
}

void CScrollPanel::fillRows() {
    while (static_cast<int>(m_rows.size()) < getScreenLineCount()) {
        m_rows.push_back({createLineWidget(static_cast<int>(m_rows.size())), nullptr});
        m_rows.back().widget->setParentItem(this);
    }
    const int first = m_position.getFirstVisibleLine();
    for (int row = 0; row < getScreenLineCount(); ++row)
        showLine(m_rows[row], first + row);
    forgetHiddenLines();
    followSelection();
    m_pScrollBar->repaint();
}

// A line that may change is asked for again when it comes back.
void CScrollPanel::forgetHiddenLines() {
    for (int line = 0; line < getLineCount(); ++line)
        if (!m_position.isVisible(line) && m_lines[line].record && m_lines[line].record->refresh)
            m_lines[line] = {m_lines[line].type, nullptr, m_questions, m_questions};
}

void CScrollPanel::followSelection() {
    const int line = m_position.getSelectedLine();
    const Record record = m_position.isVisible(line) && !m_messageMode ? m_lines[line].record : nullptr;
    if (record != m_followed)
        followLine(record.get(), line, line - m_position.getFirstVisibleLine());
    m_followed = record;
}

void CScrollPanel::showLine(Row& row, int line) {
    const bool exists = m_position.isVisible(line) && m_lines[line].record && !m_messageMode;
    row.widget->setVisible(exists);
    if (!exists)
        return;
    const bool highlighted = selectionShows() && line == m_position.getSelectedLine();
    if (row.shown == m_lines[line].record && row.widget->isHighlighted() == highlighted)
        return;
    row.shown = m_lines[line].record;
    row.widget->setSelectable(m_selectable);
    row.widget->setHighlight(highlighted);
    row.widget->setLineData(*row.shown, m_lines[line].type);
    row.widget->repaint();
}

WidgetPointer<CAppLine> CScrollPanel::createLineWidget(int row) {
    return makeWidget<CAppLine>(row, m_layout);
}

// --- Painting ---

void CScrollPanel::repaint() {
    update(Ask::changing);
    DisplayLock lock;
    CSelectionPanel::repaint();
    for (const Row& row : m_rows)
        row.widget->repaint();
}

void CScrollPanel::prepareToShow() {
    askForLines(Ask::changing);
    DisplayLock lock;
    fillRows();
}

// A panel keeps its layout, which its place among the panels decides; the application may have changed what is in it.
void CScrollPanel::relayout() {
    DisplayLock lock;
    invalidateAll();
}

int CScrollPanel::suspendPaint() {
    DisplayLock lock;
    m_suspended = true;
    return CSelectionPanel::suspendPaint();
}

int CScrollPanel::resumePaint(bool flush) {
    bool shows = false;
    {
        DisplayLock lock;
        shows = flush && m_started;
    }
    if (shows)
        askForLines(Ask::changing);
    DisplayLock lock;
    m_suspended = false;
    if (shows)
        showLines();
    return CSelectionPanel::resumePaint(flush);
}

int CScrollPanel::clear() {
    DisplayLock lock;
    deleteAllLines(true);
    return CSelectionPanel::clear();
}

// --- The list ---

int CScrollPanel::getLineCount() const {
    DisplayLock lock;
    return m_position.getLineCount();
}

int CScrollPanel::getScreenLineCount() const {
    return m_layout.listLineCount;
}

int CScrollPanel::getFirstVisibleLine() const {
    DisplayLock lock;
    return m_position.getFirstVisibleLine();
}

void CScrollPanel::resize(int count, int lineType, bool repaint) {
    {
        DisplayLock lock;
        const int size = std::clamp(count, 0, m_capacity);
        m_lines.resize(size, Line{lineType, nullptr, m_questions, m_questions});
        m_position.setLineCount(size);
        if (m_messageMode)
            setMessageMode(false);
    }
    if (repaint)
        update(Ask::stale);
}

void CScrollPanel::appendLines(int count, bool repaint) {
    appendLinesOfType(count, 0, repaint);
}

void CScrollPanel::appendDefaultLines(int count, bool repaint) {
    appendLinesOfType(count, 0, repaint);
}

void CScrollPanel::appendLinesOfType(int count, int lineType, bool repaint) {
    resize(getLineCount() + std::max(0, count), lineType, repaint);
}

void CScrollPanel::removeLines(int count, bool repaint) {
    resize(getLineCount() - std::max(0, count), 0, repaint);
}

void CScrollPanel::deleteAllLines(bool repaint) {
    resize(0, 0, repaint);
}

void CScrollPanel::setNumOfLines(int count, int lineType, bool repaint) {
    resize(count, lineType, repaint);
}

void CScrollPanel::InvalidateLine(int line, bool repaint, int) {
    {
        DisplayLock lock;
        if (line < 0 || line >= getLineCount())
            return;
        m_lines[line].changed = m_questions;
    }
    if (repaint)
        update(Ask::stale);
}

void CScrollPanel::invalidateLineAndRepaint(int line, int) {
    InvalidateLine(line, true);
}

void CScrollPanel::invalidateScreen() {
    {
        DisplayLock lock;
        for (Line& line : m_lines)
            line.changed = m_questions;
    }
    update(Ask::stale);
}

// --- Selection ---

int CScrollPanel::getSelectedLine() const {
    DisplayLock lock;
    return m_position.getSelectedLine();
}

int CScrollPanel::getPreviousSelectedLine() const {
    DisplayLock lock;
    return m_position.previousSelectedLine();
}

void CScrollPanel::selectLine(int line, bool repaint) {
    {
        DisplayLock lock;
        m_position.select(line);
    }
    if (repaint)
        update(Ask::changing);
}

int CScrollPanel::selectScreenLine(int row, bool repaint) {
    if (row >= 0 && row < getScreenLineCount())
        selectLine(getFirstVisibleLine() + row, repaint);
    return getSelectedLine();
}

void CScrollPanel::selectAppLine(int line, int firstVisibleLine) {
    {
        DisplayLock lock;
        m_position.selectOnPage(line, firstVisibleLine);
    }
    update(Ask::changing);
}

void CScrollPanel::setLinesSelectable(bool selectable) {
    DisplayLock lock;
    m_selectable = selectable;
    for (Row& row : m_rows)
        row.shown = nullptr;
    showLines();
}

void CScrollPanel::setHighlightMode(bool highlight) {
    DisplayLock lock;
    m_highlight = highlight;
    showLines();
}

void CScrollPanel::scroll(int direction, int lines, bool repaint) {
    {
        DisplayLock lock;
        const int down = direction == SCROLL_UP ? -lines : lines;
        if (m_messageMode)
            m_message->scroll(down);
        else if (selectionShows())
            m_position.moveSelection(down);
        else
            m_position.moveLines(down);
    }
    if (repaint)
        update(Ask::changing);
}

void CScrollPanel::turnPage(int direction, bool repaint) {
    {
        DisplayLock lock;
        if (m_messageMode)
            m_message->scroll(direction * m_message->getScreenLineCount());
        else
            m_position.turnPage(direction);
    }
    if (repaint)
        update(Ask::changing);
}

void CScrollPanel::pageUp(bool repaint) {
    turnPage(-1, repaint);
}

void CScrollPanel::pageDown(bool repaint) {
    turnPage(1, repaint);
}

// --- Around the list ---

void CScrollPanel::setTitleIcon(int on, int, int repaint) {
    DisplayLock lock;
    m_pTitleLine->setTitleIconType(on);
    if (repaint)
        m_pTitleLine->repaint();
}

void CScrollPanel::setSubTitleText(const UNICODE_CHAR* text) {
    setSubTitle(text, true);
}

void CScrollPanel::resetTitleLineMode() {
    setTitleLineMode(m_layout.kind == DisplayLayout::medium ? TITLE_TEMPLATE_MEDIUM : TITLE_TEMPLATE);
}

void CScrollPanel::createScrollBar() {
    if (!m_pScrollBar)
        showScrollBarOf(m_position);
}

void CScrollPanel::updateScrollBar(int firstLine, int lineCount, int visibleLines) {
    DisplayLock lock;
    m_givenPosition.set(firstLine, lineCount, visibleLines);
    showScrollBarOf(m_givenPosition);
}

void CScrollPanel::showScrollBarOf(const CInterfaceScrollBar& position) {
    const int bottom = m_layout.listLine[m_layout.listLineCount - 1].bottom;
    const CRect place = {m_layout.scrollBarLeft, m_layout.listLine[0].top, m_layout.scrollBarRight, bottom};
    m_pScrollBar = makeWidget<CScrollBar>(position, place, m_layout);
    m_pScrollBar->setParentItem(this);
    m_pScrollBar->start();
}

void CScrollPanel::setMessageMode(bool on) {
    DisplayLock lock;
    if (on && !m_message) {
        m_message = makeWidget<MessageText>(m_layout);
        m_message->setParentItem(this);
    }
    m_messageMode = on;
    if (m_message)
        m_message->setVisible(on);
    m_pScrollBar->setVisible(!on);
    showLines();
}

void CScrollPanel::setMessageText(const UNICODE_CHAR* text) {
    DisplayLock lock;
    setMessageMode(true);
    m_message->setText(text);
}

void CScrollPanel::setMessageTextEx(const UNICODE_CHAR* text, int) {
    setMessageText(text);
}

// --- Small office ---

CScrollPanel_ZPX::CScrollPanel_ZPX(int viewIndex, int panelId, int capacity, const DisplayLayout& layout)
    : CScrollPanel(viewIndex, panelId, capacity, layout) {
    m_name = "CScrollPanel_ZPX";
    m_bPromptOnTitle = false;
}

WidgetPointer<CAppLine> CScrollPanel_ZPX::createLineWidget(int row) {
    return makeWidget<CLine_ZPX>(row, m_layout);
}

#include "manager/graphics/screen/scrollPanel.h"

#include <algorithm>
#include <utility>

#include "manager/graphics/screen/viewManager.h"

namespace {

// True while this task is inside cbLineUpdate. The application may ask for a repaint there. It is not asked for lines
// again then: the operation that has called cbLineUpdate shows the lines afterwards.
thread_local bool insideScreen = false;

std::optional<StatusLineRecord> queryScreen(CInterfaceScrollPanel& screen, int view, int panelId, int line) {
    insideScreen = true;
    std::optional<StatusLineRecord> answer = screen.cbLineUpdate(view, panelId, line);
    insideScreen = false;
    return answer;
}

}  // namespace

CScrollPanel::CScrollPanel(int viewIndex, int panelId, int capacity, const DisplayLayout& layout)
    : CSelectionPanel(viewIndex, panelId, layout),
      m_position(layout.listLineCount / layout.listColumns, layout.listColumns) {
    m_name = "CScrollPanel";
    if (capacity > 0 && capacity != AUTOMATIC)
        m_lines.reserve(capacity);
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

// --- Asking for lines, without the lock ---

template <typename Change>
void CScrollPanel::change(bool repaint, Change change, Ask ask) {
    {
        DisplayLock lock;
        change();
    }
    if (repaint)
        update(ask);
}

void CScrollPanel::update(Ask ask) {
    if (insideScreen || !isShown())
        return;
    const bool asked = requestLines(ask);
    DisplayLock lock;  // so that all changes appear at once
    showLines();
    if (asked) {  // when asked for lines, screens also change these
        m_pTitleLine->repaint();
        m_pPromptLine->repaint();
    }
}

bool CScrollPanel::requestLines(Ask ask) {
    if (insideScreen)
        return false;
    if (DisplayLock::heldByCaller()) {
        WindowLock::showAfterwards(getScreenId());
        return false;
    }
    CInterfaceScrollPanel* screen = nullptr;
    std::vector<int> lines;
    uint64_t question = 0;
    {
        DisplayLock lock;
        screen = m_screen;
        lines = linesToAsk(ask);
        question = ++m_questions;
    }
    if (!screen)
        return false;
    for (const int line : lines)
        handleAnswer(line, question, queryScreen(*screen, getViewIndex(), getPanelId(), line));
    return !lines.empty();
}

std::vector<int> CScrollPanel::linesToAsk(Ask ask) const {
    std::vector<int> lines;
    for (int place = 0; place < m_position.places(); ++place) {
        const int line = m_position.lineAt(place);
        if (line >= 0 && (m_lines[line].isStale() || (ask == Ask::changing && m_lines[line].mayChange())))
            lines.push_back(line);
    }
    return lines;
}

void CScrollPanel::handleAnswer(int line, uint64_t question, const std::optional<StatusLineRecord>& answer) {
    const auto record = answer ? std::make_shared<StatusLineRecord>(*answer) : nullptr;
    DisplayLock lock;
    if (!m_position.contains(line) || question <= m_lines[line].question)
        return;
    Line& known = m_lines[line];
    known.question = question;
    if (record && !record->namesTemplate())
        record->lineMode = known.type;
    if (record && record->hasAppFlags)
        known.appFlags = record->appFlags;
    if (!record || !known.record || *record != *known.record)  // an equal record need not be painted again
        known.record = record;
}

// --- Showing their copies, under the lock ---

bool CScrollPanel::isShown() const {
    DisplayLock lock;
    return m_started && !m_suspended;
}

void CScrollPanel::showLines() {
    DisplayLock lock;
    if (isShown())
        fillRows();
}

void CScrollPanel::fillRows() {
    for (int place = 0; place < m_position.places(); ++place) {
        if (place == std::ssize(m_rows)) {
            m_rows.push_back({createLineWidget(place), nullptr});
            m_rows.back().widget->setParentItem(this);
        }
        showLine(m_rows[place], m_position.lineAt(place));
    }
    clearChangingHiddenLines();
    updateSelection();
    showOrHideRows();
    m_pScrollBar->repaint();
}

void CScrollPanel::showLine(Row& row, int line) {
    const Record record = line >= 0 && !m_messageMode ? m_lines[line].record : nullptr;
    row.selected = line == m_position.selectedLine();
    const bool highlighted = row.selected && selectionShows();
    const bool same = std::exchange(row.shown, record) == record && row.widget->isHighlighted() == highlighted;
    if (!record || same)
        return;
    row.widget->setSelectable(m_selectable);
    row.widget->setHighlight(highlighted);
    row.widget->setLineData(*record, record->lineMode);
    row.widget->repaint();
}

// The edit line stands in place of the row that is edited.
void CScrollPanel::showOrHideRows() {
    for (const Row& row : m_rows)
        row.widget->setVisible(row.shown && !(row.selected && editsSelectedLine()));
}

int CScrollPanel::setEditMode(int type, int lineIndex, int option, int softKeySet) {
    DisplayLock lock;
    const int result = CSelectionPanel::setEditMode(type, lineIndex, option, softKeySet);
    showOrHideRows();
    return result;
}

// Drops the copies of hidden lines that may change, so that the application is asked for them when they are shown
// again.
void CScrollPanel::clearChangingHiddenLines() {
    for (int line = 0; line < m_position.lineCount(); ++line) {
        Line& known = m_lines[line];
        if (known.mayChange() && m_position.placeOf(line) < 0) {
            known.record = nullptr;
            known.changed = m_questions;
        }
    }
}

void CScrollPanel::updateSelection() {
    const int line = m_position.selectedLine();
    const int place = m_position.placeOf(line);
    applyLine(place >= 0 && !m_messageMode ? m_lines[line].record : nullptr, line, place);
}

WidgetPointer<CAppLine> CScrollPanel::createLineWidget(int place) {
    return makeWidget<CAppLine>(place, m_layout);
}

// --- Painting ---

void CScrollPanel::repaint() {
    update(Ask::changing);
    DisplayLock lock;
    CSelectionPanel::repaint();
}

void CScrollPanel::prepareToShow() {
    requestLines(Ask::changing);
    DisplayLock lock;
    fillRows();
}

// A panel keeps its layout, which its place among the panels decides. This paints the copies again.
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
        requestLines(Ask::changing);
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
    return m_position.lineCount();
}

int CScrollPanel::getScreenLineCount() const {
    return m_position.places();
}

int CScrollPanel::getFirstVisibleLine() const {
    DisplayLock lock;
    return m_position.firstVisibleLine();
}

void CScrollPanel::resize(int count, int lineType) {
    const int size = std::max(0, count);
    if (size <= m_position.selectedLine())
        discardEditedLine();
    const bool shrinks = size < getLineCount();
    m_lines.resize(size, Line{.type = lineType, .question = m_questions, .changed = m_questions});
    if (shrinks)
        m_lines.shrink_to_fit();  // the text viewer has thousands
    m_position.setLineCount(size);
    if (m_messageMode)
        showMessage(false);
}

void CScrollPanel::appendDefaultLines(int count, bool repaint) {
    appendLinesOfType(count, LINE_TEXT, repaint);
}

void CScrollPanel::appendLinesOfType(int count, int lineType, bool repaint) {
    change(repaint, [&] { resize(m_position.lineCount() + std::max(0, count), lineType); });
}

void CScrollPanel::removeLines(int count, bool repaint) {
    change(repaint, [&] { resize(m_position.lineCount() - std::max(0, count), LINE_TEXT); });
}

void CScrollPanel::deleteAllLines(bool repaint) {
    setNumOfLines(0, LINE_TEXT, repaint);
}

void CScrollPanel::setNumOfLines(int count, int lineType, bool repaint) {
    change(repaint, [&] { resize(count, lineType); });
}

uint16_t CScrollPanel::getAppFlags(int line) const {
    DisplayLock lock;
    return m_position.contains(line) ? m_lines[line].appFlags : 0;
}

void CScrollPanel::InvalidateLine(int line, bool repaint, int) {
    const auto invalidate = [&] {
        if (m_position.contains(line))
            m_lines[line].changed = m_questions;
    };
    change(repaint, invalidate, Ask::stale);
}

void CScrollPanel::invalidateLineAndRepaint(int line, int) {
    InvalidateLine(line, true);
}

void CScrollPanel::invalidateScreen() {
    change(true, [&] {
        for (Line& line : m_lines)
            line.changed = m_questions;
    });
}

// --- Selection ---

int CScrollPanel::getSelectedLine() const {
    DisplayLock lock;
    return m_position.selectedLine();
}

int CScrollPanel::getPreviousSelectedLine() const {
    DisplayLock lock;
    return m_position.previousSelectedLine();
}

void CScrollPanel::selectLine(int line, bool repaint) {
    change(repaint, [&] { m_position.select(line); });
}

int CScrollPanel::selectScreenLine(int place, bool repaint) {
    change(repaint, [&] { m_position.select(m_position.lineAt(place)); });
    return getSelectedLine();
}

void CScrollPanel::selectAppLine(int line, int firstVisibleLine, bool) {
    change(true, [&] { m_position.selectOnPage(line, firstVisibleLine); });
}

void CScrollPanel::setLinesSelectable(bool selectable) {
    DisplayLock lock;
    m_selectable = selectable;
    for (const Row& row : m_rows) {
        row.widget->setSelectable(selectable);
        row.widget->repaint();
    }
    showLines();
}

void CScrollPanel::setHighlightMode(bool highlight) {
    DisplayLock lock;
    m_highlight = highlight;
    showLines();
}

void CScrollPanel::scroll(int direction, int lines, bool repaint) {
    const int down = direction == SCROLL_UP ? -lines : lines;
    change(repaint, [&] {
        if (m_messageMode)
            m_message->scroll(down);
        else if (selectionShows())
            m_position.moveSelection(down);
        else
            m_position.scrollRows(down);
    });
}

void CScrollPanel::turnPage(int direction) {
    if (m_messageMode)
        m_message->scroll(direction * m_message->getScreenLineCount());
    else
        m_position.turnPage(direction);
}

void CScrollPanel::pageUp(bool repaint) {
    change(repaint, [&] { turnPage(-1); });
}

void CScrollPanel::pageDown(bool repaint) {
    change(repaint, [&] { turnPage(1); });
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
    setTitleLineMode(CTitleLine::usualTemplate(m_layout));
}

void CScrollPanel::setChild(int backgroundStyle, bool repaint) {
    setBackgroundStyle(backgroundStyle, repaint);
}

void CScrollPanel::createScrollBar() {
    DisplayLock lock;
    if (!m_pScrollBar)
        showScrollBarOf(*this);
}

void CScrollPanel::updateScrollBar(int firstLine, int lineCount, int visibleLines) {
    DisplayLock lock;
    if (!m_givenPosition)
        showScrollBarOf(m_givenPosition.emplace());
    m_givenPosition->first = firstLine;
    m_givenPosition->count = lineCount;
    m_givenPosition->visible = visibleLines;
    m_pScrollBar->repaint();
}

void CScrollPanel::showScrollBarOf(const CInterfaceScrollBar& position) {
    const CRect place = {m_layout.scrollBarLeft, m_layout.listArea.top, m_layout.scrollBarRight,
                         m_layout.listArea.bottom};
    m_pScrollBar = makeWidget<CScrollBar>(position, place, m_layout);
    m_pScrollBar->setVisible(!m_messageMode);
    m_pScrollBar->setParentItem(this);
    m_pScrollBar->start();
}

// --- A text in place of the lines ---

void CScrollPanel::showMessage(bool on) {
    if (!m_message) {
        m_message = makeWidget<MessageText>(m_layout);
        m_message->setParentItem(this);
    }
    m_messageMode = on;
    m_message->setVisible(on);
    m_pScrollBar->setVisible(!on);
}

void CScrollPanel::setMessageMode(bool on) {
    change(
        true, [&] { showMessage(on); }, Ask::stale);
}

void CScrollPanel::setMessageText(const UNICODE_CHAR* text) {
    DisplayLock lock;
    setMessageMode(true);
    m_message->setText(text);
}

void CScrollPanel::setMessageTextEx(const UNICODE_CHAR* text, int) {
    setMessageText(text);
}

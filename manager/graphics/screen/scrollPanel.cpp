#include "manager/graphics/screen/scrollPanel.h"

#include <algorithm>
#include <utility>

#include "manager/graphics/screen/viewManager.h"

namespace {

// Prevents recursion: true while this task is inside cbLineUpdate, where the application may call repaint(). The
// operation that has called cbLineUpdate shows the lines afterwards.
thread_local bool insideCallback = false;

std::optional<StatusLineRecord> requestLine(CInterfaceScrollPanel& callback, int view, int panelId, int line) {
    insideCallback = true;
    std::optional<StatusLineRecord> result = callback.cbLineUpdate(view, panelId, line);
    insideCallback = false;
    return result;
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

void CScrollPanel::setScrollInterface(CInterfaceScrollPanel* callback) {
    DisplayLock lock;
    m_callback = callback;
}

// --- Requesting lines, without the lock ---

template <typename Change>
void CScrollPanel::change(bool repaint, Change change, Refresh refresh) {
    {
        DisplayLock lock;
        change();
    }
    if (repaint)
        update(refresh);
}

void CScrollPanel::update(Refresh refresh) {
    if (insideCallback || !isShown())
        return;
    const bool requested = requestLines(refresh);
    DisplayLock lock;  // so that all changes appear at once
    showLines();
    if (requested) {  // screens also change these in cbLineUpdate
        m_pTitleLine->repaint();
        m_pPromptLine->repaint();
    }
}

bool CScrollPanel::requestLines(Refresh refresh) {
    if (insideCallback)
        return false;
    if (DisplayLock::heldByCaller()) {
        WindowLock::showAfterwards(getScreenId());
        return false;
    }
    CInterfaceScrollPanel* callback = nullptr;
    std::vector<int> lines;
    uint64_t request = 0;
    {
        DisplayLock lock;
        callback = m_callback;
        lines = linesToRequest(refresh);
        request = ++m_lastRequest;
    }
    if (!callback)
        return false;
    for (const int line : lines)
        handleResult(line, request, requestLine(*callback, getViewIndex(), getPanelId(), line));
    return !lines.empty();
}

std::vector<int> CScrollPanel::linesToRequest(Refresh refresh) const {
    std::vector<int> lines;
    for (int slot = 0; slot < m_position.slotCount(); ++slot) {
        const int line = m_position.lineAt(slot);
        if (line >= 0 &&
            (m_lines[line].isStale() || (refresh == Refresh::staleAndVolatile && m_lines[line].isVolatile())))
            lines.push_back(line);
    }
    return lines;
}

void CScrollPanel::handleResult(int line, uint64_t request, const std::optional<StatusLineRecord>& result) {
    const auto record = result ? std::make_shared<StatusLineRecord>(*result) : nullptr;
    DisplayLock lock;
    if (!m_position.contains(line) || request <= m_lines[line].request)
        return;
    Line& cached = m_lines[line];
    cached.request = request;
    if (record && !record->namesTemplate())
        record->lineMode = cached.type;
    if (record && record->hasAppFlags)
        cached.appFlags = record->appFlags;
    if (!record || !cached.record || *record != *cached.record)  // an equal record need not be painted again
        cached.record = record;
}

// --- Showing the cached lines, under the lock ---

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
    for (int slot = 0; slot < m_position.slotCount(); ++slot) {
        if (slot == std::ssize(m_rows)) {
            m_rows.push_back({createLineWidget(slot), nullptr});
            m_rows.back().widget->setParentItem(this);
        }
        showLine(m_rows[slot], m_position.lineAt(slot));
    }
    clearHiddenVolatileLines();
    updateSelection();
    showOrHideRows();
    m_pScrollBar->repaint();
}

void CScrollPanel::showLine(Row& row, int line) {
    const Record record = line >= 0 && !m_messageMode ? m_lines[line].record : nullptr;
    row.selected = line == m_position.selectedLine();
    const bool highlighted = row.selected && highlightsSelection();
    const bool same = std::exchange(row.shown, record) == record && row.widget->isHighlighted() == highlighted;
    if (!record || same)
        return;
    row.widget->setSelectable(m_selectable);
    row.widget->setHighlight(highlighted);
    row.widget->setLineData(*record, record->lineMode);
    row.widget->repaint();
}

// The edit line replaces the row that is being edited.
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

// Drops the cached records of hidden volatile lines, so that they are requested when they become visible again.
void CScrollPanel::clearHiddenVolatileLines() {
    for (int line = 0; line < m_position.lineCount(); ++line) {
        Line& cached = m_lines[line];
        if (cached.isVolatile() && m_position.slotOf(line) < 0) {
            cached.record = nullptr;
            cached.lastInvalid = m_lastRequest;
        }
    }
}

void CScrollPanel::updateSelection() {
    const int line = m_position.selectedLine();
    const int slot = m_position.slotOf(line);
    applyLine(slot >= 0 && !m_messageMode ? m_lines[line].record : nullptr, line, slot);
}

WidgetPointer<CAppLine> CScrollPanel::createLineWidget(int slot) {
    return makeWidget<CAppLine>(slot, m_layout);
}

// --- Painting ---

void CScrollPanel::repaint() {
    update(Refresh::staleAndVolatile);
    DisplayLock lock;
    CSelectionPanel::repaint();
}

void CScrollPanel::prepareToShow() {
    requestLines(Refresh::staleAndVolatile);
    DisplayLock lock;
    fillRows();
}

// The layout of a panel never changes, so this only repaints the cached lines.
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
        requestLines(Refresh::staleAndVolatile);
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
    return m_position.slotCount();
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
    m_lines.resize(size, Line{.type = lineType, .request = m_lastRequest, .lastInvalid = m_lastRequest});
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
            m_lines[line].lastInvalid = m_lastRequest;
    };
    change(repaint, invalidate, Refresh::stale);
}

void CScrollPanel::invalidateLineAndRepaint(int line, int) {
    InvalidateLine(line, true);
}

void CScrollPanel::invalidateScreen() {
    change(true, [&] {
        for (Line& line : m_lines)
            line.lastInvalid = m_lastRequest;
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

int CScrollPanel::selectScreenLine(int slot, bool repaint) {
    change(repaint, [&] { m_position.select(m_position.lineAt(slot)); });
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
        else if (highlightsSelection())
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
    setTitleLineMode(CTitleLine::defaultTemplate(m_layout));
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
    if (!m_fixedPosition)
        showScrollBarOf(m_fixedPosition.emplace());
    m_fixedPosition->first = firstLine;
    m_fixedPosition->count = lineCount;
    m_fixedPosition->visible = visibleLines;
    m_pScrollBar->repaint();
}

void CScrollPanel::showScrollBarOf(const CInterfaceScrollBar& position) {
    const CRect rect = {m_layout.scrollBarLeft, m_layout.listArea.top, m_layout.scrollBarRight,
                        m_layout.listArea.bottom};
    m_pScrollBar = makeWidget<CScrollBar>(position, rect, m_layout);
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
        true, [&] { showMessage(on); }, Refresh::stale);
}

void CScrollPanel::setMessageText(const UNICODE_CHAR* text) {
    DisplayLock lock;
    setMessageMode(true);
    m_message->setText(text);
}

void CScrollPanel::setMessageTextEx(const UNICODE_CHAR* text, int) {
    setMessageText(text);
}

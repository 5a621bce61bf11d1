#include "manager/graphics/line/symbolOverlay.h"

#include <algorithm>
#include <span>
#include <string_view>

#include "manager/graphics/display/displayState.h"

namespace {

using Row = std::u16string_view;

// clang-format off
constexpr Row ASCII_TABLE[] = {
    u"!\"$%&'()+",
    u",-./:;<=>",
    u"?@[\\]^_`{",
    u"|}~",
};

constexpr Row BASIC_TABLE[] = {
    u"- .,?_'\":",
    u"&@+()[]<>",
    u"=/\\!~¡¿",
};

constexpr Row EXTENDED_TABLE[] = {
    u"- .,?_'\":",
    u"&@+()[]<>",
    u"=/\\!~¡¿«»",
    u"ÀÁÂÃÄÅÆĀĂ",
    u"ĄÇĆĈĊČÐĎÈ",
    u"ÉÊËĒĖĘĚƏĜ",
    u"ĞĠĢĤĦÌÍÎÏ",
    u"ĪĮİIĲĴĶĻŁ",
    u"ÑŃŅŇÒÓÔÕÖ",
    u"ØŐŒƠŔŘßŚŜ",
    u"ŞŠÞŢŤÙÚÛÜ",
    u"ŪŬŮŰŲƯŴÝŶ",
    u"ŹŻŽ",
    u"àáâãäåæāă",
    u"ąçćĉċčðđď",
    u"èéêëēėęěǝ",
    u"ĝğġģĥħìíî",
    u"ïīįiıĳĵķļ",
    u"łñńņňòóôõ",
    u"öøőœơŕřśŝ",
    u"şšþţťùúûü",
    u"ūŭůűųưŵýŷ",
    u"źżž",
    u"АБВГДEЖЗИ",
    u"ЙКЛМНОПРС",
    u"ТУФХЦЧШЩЪ",
    u"ЫЬЭЮЯабвг",
    u"дежзийклм",
    u"нопрстуфх",
    u"цчшщъыьэю",
    u"я",
};
// clang-format on

}  // namespace

CSymbolOverlay::CSymbolOverlay(const DisplayLayout& layout) : CWidget(layout.symbolOverlay, true, layout) {
    m_name = "CSymbolOverlay";
    const CRect strip = {layout.scrollBarLeft, 0, layout.scrollBarRight, height() - 1};
    m_pScrollBar = makeWidget<CScrollBar>(*this, strip, layout);
    m_pScrollBar->setParentItem(this);
    m_pScrollBar->start();
}

CSymbolOverlay::~CSymbolOverlay() = default;

std::span<const std::u16string_view> CSymbolOverlay::table() const {
    if (m_bAsciiTable)
        return ASCII_TABLE;
    if (displayState.textSizeOption == 0)
        return BASIC_TABLE;
    return EXTENDED_TABLE;
}

char16_t CSymbolOverlay::cell(int row, int column) const {
    const auto rows = table();
    if (row < 0 || row >= static_cast<int>(rows.size()) || column < 0 || column >= static_cast<int>(rows[row].size()))
        return 0;
    return rows[row][column];
}

int CSymbolOverlay::lastColumn(int row) const {
    int column = COLUMNS - 1;
    while (column > 0 && cell(row, column) == 0)
        --column;
    return column;
}

int CSymbolOverlay::getLineCount() const {
    return static_cast<int>(table().size());
}

int CSymbolOverlay::getScreenLineCount() const {
    return height() / m_layout.listLine[0].height();
}

// Brings the row into view. The table may have become shorter since the last move.
int CSymbolOverlay::select(int row, int column) {
    const int onScreen = getScreenLineCount();
    m_nRow = std::min(row, getLineCount() - 1);
    m_nColumn = std::min(column, lastColumn(m_nRow));
    m_nFirstRow = std::clamp(m_nFirstRow, m_nRow - onScreen + 1, m_nRow);
    m_nFirstRow = std::clamp(m_nFirstRow, 0, std::max(0, getLineCount() - onScreen));
    repaint();
    m_pScrollBar->repaint();
    return 1;
}

int CSymbolOverlay::selectRow(int row) {
    return select(row, m_nPreferredColumn);
}

int CSymbolOverlay::reset() {
    DisplayLock lock;
    m_nPreferredColumn = 0;
    return select(0, 0);
}

void CSymbolOverlay::setAsciiTblFlag(bool ascii) {
    DisplayLock lock;
    m_bAsciiTable = ascii;
}

int CSymbolOverlay::moveLeft(bool wrap) {
    DisplayLock lock;
    int row = m_nRow;
    if (m_nColumn == 0 && wrap)
        row = (row > 0 ? row : getLineCount()) - 1;
    m_nPreferredColumn = m_nColumn > 0 ? m_nColumn - 1 : lastColumn(row);
    return select(row, m_nPreferredColumn);
}

int CSymbolOverlay::moveRight(bool wrap) {
    DisplayLock lock;
    const bool atEnd = m_nColumn >= lastColumn(m_nRow);
    m_nPreferredColumn = atEnd ? 0 : m_nColumn + 1;
    return select(atEnd && wrap ? (m_nRow + 1) % getLineCount() : m_nRow, m_nPreferredColumn);
}

int CSymbolOverlay::moveUp() {
    DisplayLock lock;
    return selectRow((m_nRow > 0 ? m_nRow : getLineCount()) - 1);
}

int CSymbolOverlay::moveDown() {
    DisplayLock lock;
    return selectRow((m_nRow + 1) % getLineCount());
}

int CSymbolOverlay::pageUp() {
    DisplayLock lock;
    const int page = getScreenLineCount();
    m_nFirstRow -= page;
    return selectRow(m_nRow == 0 ? getLineCount() - 1 : std::max(0, m_nRow - page));
}

int CSymbolOverlay::pageDown() {
    DisplayLock lock;
    const int page = getScreenLineCount();
    const int last = getLineCount() - 1;
    m_nFirstRow += page;
    return selectRow(m_nRow == last ? 0 : std::min(last, m_nRow + page));
}

int CSymbolOverlay::selectScreenRow(int screenRow) {
    constexpr int EMPTY = -3;
    DisplayLock lock;
    const int row = m_nFirstRow + screenRow;
    if (cell(row, 0) == 0)
        return EMPTY;
    if (row == m_nRow)
        return moveRight(false);
    return select(row, cell(row, m_nColumn) == 0 ? 0 : m_nColumn);
}

std::u16string CSymbolOverlay::getSelectedText() const {
    DisplayLock lock;
    const char16_t symbol = cell(m_nRow, m_nColumn);
    return symbol == 0 ? std::u16string() : std::u16string(1, symbol);
}

void CSymbolOverlay::draw() {
    m_surface->FillRect(0, 0, width(), height(), COLOUR_WHITE, COLOUR_WHITE);
    for (int row = 0; row < getScreenLineCount(); ++row)
        for (int column = 0; column < COLUMNS; ++column)
            drawCell(row, column);
}

void CSymbolOverlay::drawCell(int screenRow, int column) {
    constexpr int SPACE_ICON = 53;
    const int row = m_nFirstRow + screenRow;
    const char16_t symbol = cell(row, column);
    const bool selected = row == m_nRow && column == m_nColumn;
    const int left = m_layout.listLine[0].left;
    const int cellWidth = (width() - left) / COLUMNS;
    const int cellHeight = m_layout.listLine[0].height();
    const CRect box = CRect::ofSize(left + column * cellWidth, screenRow * cellHeight + 1, cellWidth, cellHeight - 2);
    if (selected)
        m_surface->FillRect(box.left, box.top, box.width(), box.height(), COLOUR_BLACK, COLOUR_BLACK);
    if (symbol == u' ')
        drawFieldIcon(SPACE_ICON, ALIGN_CENTRE, box, selected);
    else if (symbol != 0)
        drawTextRun({.text = {&symbol, 1},
                     .alignment = ALIGN_CENTRE,
                     .box = box,
                     .colour = selected ? COLOUR_WHITE : COLOUR_BLACK});
}

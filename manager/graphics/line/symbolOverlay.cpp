/*
 * Keeps a selection in a table of symbols, draws the visible part as a grid and reports the
 * position to its scroll bar. Each move works out a row and a column and ends in select(), which
 * stores them, adjusts the first visible row and repaints. The table can change between two calls,
 * through the ASCII flag or the text size option, so the getters limit the stored selection to the
 * current table. Drawing and getSelectedText() use these getters too, and therefore agree on the
 * selected symbol.
 */
#include "manager/graphics/line/symbolOverlay.h"

#include <algorithm>
#include <span>
#include <string_view>

#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/iconIds.h"

namespace {

using Row = std::u16string_view;

// clang-format off
constexpr Row ASCII_TABLE[] = {
    u"!\"$%&'()+",
    u",-./:;<=>",
    u"?@[\\]^_`{",
    u"|}~",
};

// Rows may differ in length, up to COLUMNS symbols. Each symbol must be a single UTF-16 unit,
// because cell() indexes by unit, and no row may be empty, because selectScreenRow() takes an
// empty first cell for a missing row.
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
    // Walks back from column 8 to the last filled cell: the seven symbols of the last row of
    // BASIC_TABLE give 6. It ends at 0 at the latest, so the result can always serve as a column.
    int column = COLUMNS - 1;
    while (column > 0 && cell(row, column) == 0)
        --column;
    return column;
}

int CSymbolOverlay::getLineCount() const {
    DisplayLock lock;
    return static_cast<int>(table().size());
}

int CSymbolOverlay::getScreenLineCount() const {
    return height() / m_layout.listLine[0].height();
}

int CSymbolOverlay::getSelectedLine() const {
    DisplayLock lock;
    // A stored row 20 becomes 2 when the table changes to the three rows of BASIC_TABLE.
    return std::min(m_nRow, getLineCount() - 1);
}

int CSymbolOverlay::selectedColumn() const {
    return std::min(m_nColumn, lastColumn(getSelectedLine()));
}

// Scrolls no further than needed to show the selected row, and never beyond the last row of the table.
int CSymbolOverlay::getFirstVisibleLine() const {
    DisplayLock lock;
    const int onScreen = getScreenLineCount();
    const int row = getSelectedLine();
    // The inner clamp keeps the selected row on the screen, the outer one keeps the window within
    // the table. With 5 rows on the screen, a first row of 0 and row 7 selected, the inner range
    // is 3 to 7 and the result 3. At least one row must fit on the screen, or the inner range is
    // invalid.
    return std::clamp(std::clamp(m_nFirstRow, row - onScreen + 1, row), 0, std::max(0, getLineCount() - onScreen));
}

int CSymbolOverlay::select(int row, int column) {
    // The row must be stored before getFirstVisibleLine() is called, which derives the window from
    // it.
    m_nRow = row;
    m_nColumn = column;
    m_nFirstRow = getFirstVisibleLine();
    repaint();
    m_pScrollBar->repaint();
    return 1;
}

int CSymbolOverlay::selectRow(int row) {
    // The preferred column is stored even if the row is shorter. selectedColumn() shortens it on
    // reading, so a later move to a longer row finds it again.
    return select(row, m_nPreferredColumn);
}

int CSymbolOverlay::reset() {
    DisplayLock lock;
    m_nPreferredColumn = 0;
    return select(0, 0);
}

void CSymbolOverlay::setAsciiTblFlag(bool ascii) {
    DisplayLock lock;
    // Does not repaint or move the selection. The other table appears with the next repaint, for
    // example after reset().
    m_bAsciiTable = ascii;
}

int CSymbolOverlay::moveLeft(bool wrap) {
    DisplayLock lock;
    const int column = selectedColumn();
    const int row = column == 0 && wrap ? rowAbove() : getSelectedLine();
    // From the first symbol of BASIC_TABLE, this leads to row 2, column 6 with wrapping, and to
    // row 0, column 8 without.
    m_nPreferredColumn = column > 0 ? column - 1 : lastColumn(row);
    return selectRow(row);
}

int CSymbolOverlay::moveRight(bool wrap) {
    DisplayLock lock;
    const bool atEnd = selectedColumn() == lastColumn(getSelectedLine());
    m_nPreferredColumn = atEnd ? 0 : selectedColumn() + 1;
    return selectRow(atEnd && wrap ? rowBelow() : getSelectedLine());
}

int CSymbolOverlay::rowAbove() const {
    // Adding the count first avoids a negative remainder: from row 0 of 3, (0 + 3 - 1) % 3 is 2.
    return (getSelectedLine() + getLineCount() - 1) % getLineCount();
}

int CSymbolOverlay::rowBelow() const {
    return (getSelectedLine() + 1) % getLineCount();
}

int CSymbolOverlay::moveUp() {
    DisplayLock lock;
    return selectRow(rowAbove());
}

int CSymbolOverlay::moveDown() {
    DisplayLock lock;
    return selectRow(rowBelow());
}

int CSymbolOverlay::pageUp() {
    DisplayLock lock;
    const int page = getScreenLineCount();
    const int row = getSelectedLine();
    // Moving the window along with the selection keeps the selected row at the same height on the
    // screen where possible. With 5 rows on the screen, first row 10 and selection 12 become 5 and
    // 7. select() corrects a window that ends up outside the table.
    m_nFirstRow = getFirstVisibleLine() - page;
    return selectRow(row == 0 ? getLineCount() - 1 : std::max(0, row - page));
}

int CSymbolOverlay::pageDown() {
    DisplayLock lock;
    const int page = getScreenLineCount();
    const int row = getSelectedLine();
    const int last = getLineCount() - 1;
    m_nFirstRow = getFirstVisibleLine() + page;
    return selectRow(row == last ? 0 : std::min(last, row + page));
}

int CSymbolOverlay::selectScreenRow(int screenRow) {
    constexpr int EMPTY = -3;
    DisplayLock lock;
    // cell() returns 0 for rows before or after the table as well, so the test of column 0 below
    // covers every position without a row.
    const int row = getFirstVisibleLine() + screenRow;
    if (cell(row, 0) == 0)
        return EMPTY;
    // Without wrapping to the next row, repeated choices of the same row go through its symbols in
    // a circle.
    if (row == getSelectedLine())
        return moveRight(false);
    return select(row, cell(row, selectedColumn()) == 0 ? 0 : selectedColumn());
}

std::u16string CSymbolOverlay::getSelectedText() const {
    DisplayLock lock;
    return {cell(getSelectedLine(), selectedColumn())};
}

void CSymbolOverlay::draw() {
    m_surface->FillRect(0, 0, width(), height(), COLOUR_WHITE, COLOUR_WHITE);
    m_surface->FitFont(m_layout.listLine[0]);
    // Positions below the last row of the table have only empty cells and stay white.
    for (int row = 0; row < getScreenLineCount(); ++row)
        for (int column = 0; column < COLUMNS; ++column)
            drawCell(row, column);
}

void CSymbolOverlay::drawCell(int screenRow, int column) {
    const int row = getFirstVisibleLine() + screenRow;
    const char16_t symbol = cell(row, column);
    const bool selected = row == getSelectedLine() && column == selectedColumn();
    const int left = m_layout.listLine[0].left;
    const int cellWidth = (width() - left) / COLUMNS;
    const int cellHeight = m_layout.listLine[0].height();
    const CRect box = CRect::ofSize(left + column * cellWidth, screenRow * cellHeight, cellWidth, cellHeight);
    // The black box must be filled before the symbol, which is then drawn in white on top of it.
    if (selected)
        m_surface->FillRect(box.left, box.top, box.width(), box.height(), COLOUR_BLACK, COLOUR_BLACK);
    // A space would be invisible as text, so an icon represents it.
    if (symbol == u' ')
        drawFieldIcon(ICON_SPACE, ALIGN_CENTRE, box, selected);
    else if (symbol != 0)
        drawTextRun({.text = {&symbol, 1},
                     .alignment = ALIGN_CENTRE,
                     .box = box,
                     .colour = selected ? COLOUR_WHITE : COLOUR_BLACK});
}

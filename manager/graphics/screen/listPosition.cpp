/*
 * Converts between lines, rows and slots, and keeps the selected line visible. Changes of the
 * selection end in select(), which ignores lines that do not exist, so an empty list keeps
 * selection 0.
 */
#include "manager/graphics/screen/listPosition.h"

#include <algorithm>
#include <utility>

int ListPosition::lineOfSlot(int slot) const {
    const int row = m_firstRow + slot % m_rows;
    const int column = slot / m_rows;
    return row / m_rows * slotCount() + column * m_rows + row % m_rows;
}

int ListPosition::lineAt(int slot) const {
    return slot >= 0 && slot < slotCount() && contains(lineOfSlot(slot)) ? lineOfSlot(slot) : -1;
}

int ListPosition::slotOf(int line) const {
    const int row = rowOf(line) - m_firstRow;
    const int column = line % slotCount() / m_rows;
    return contains(line) && row >= 0 && row < m_rows ? column * m_rows + row : -1;
}

int ListPosition::lastFirstRow() const {
    // Ten lines in two columns of four rows fill 4 + 2 = 6 rows, so the last first row is 2.
    const int rows = m_count / slotCount() * m_rows + std::min(m_count % slotCount(), m_rows);
    return std::max(0, rows - m_rows);
}

void ListPosition::scrollToSelection() {
    const int row = rowOf(m_selected);
    // With four rows and the selection in row 9, a first row of 2 becomes 6, the nearest one that
    // shows it.
    m_firstRow = std::clamp(m_firstRow, std::max(0, row - m_rows + 1), row);
}

void ListPosition::setLineCount(int count) {
    if (count >= std::exchange(m_count, count))
        return;
    m_selected = std::min(m_selected, std::max(0, count - 1));
    m_firstRow = std::min(m_firstRow, lastFirstRow());
    scrollToSelection();
}

void ListPosition::select(int line) {
    if (!contains(line))
        return;
    if (line != m_selected)
        m_previous = std::exchange(m_selected, line);
    scrollToSelection();
}

void ListPosition::selectOnPage(int line, int firstVisibleLine) {
    if (contains(line) && contains(firstVisibleLine))
        m_firstRow = rowOf(firstVisibleLine);
    select(line);
}

void ListPosition::moveSelection(int lines) {
    select(std::clamp(m_selected + lines, 0, std::max(0, m_count - 1)));
}

void ListPosition::scrollRows(int rows) {
    m_firstRow = std::clamp(m_firstRow + rows, 0, lastFirstRow());
    select(firstVisibleLine());
}

void ListPosition::turnPage(int direction) {
    m_firstRow = std::clamp(m_firstRow + direction * m_rows, 0, lastFirstRow());
    moveSelection(direction * slotCount());
}

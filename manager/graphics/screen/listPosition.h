// The scroll position and the selected line of a list. Scrolling and moving the selection stop at the ends of the list.
//
// Lines are numbered from 0 in the list. A "slot" is the position of a line on the screen: slots are numbered from 0,
// down the left column and then down the right one. Scrolling never moves a line to the other column: with two columns
// of four rows, lines 0 to 3 are on the left, 4 to 7 beside them, and 8 to 11 below 0 to 3.
#pragma once

class ListPosition {
public:
    explicit ListPosition(int rows, int columns = 1) : m_rows(rows), m_columns(columns) {}

    int lineCount() const { return m_count; }
    int slotCount() const { return m_rows * m_columns; }
    int firstVisibleLine() const { return lineOfSlot(0); }
    int selectedLine() const { return m_selected; }
    // Returns 0 if there was none. The line may no longer exist.
    int previousSelectedLine() const { return m_previous; }
    bool contains(int line) const { return line >= 0 && line < m_count; }

    int lineAt(int slot) const;  // -1 if the slot is empty
    int slotOf(int line) const;  // -1 if the line is not visible

    void setLineCount(int count);  // selects the last line if the selected one no longer exists

    void select(int line);  // scrolls only as far as needed to show the line. Ignores a line that does not exist
    void selectOnPage(int line, int firstVisibleLine);  // like select(), after scrolling to firstVisibleLine

    // Positive values are down, negative ones up.
    void moveSelection(int lines);
    void scrollRows(int rows);     // also selects the first visible line
    void turnPage(int direction);  // scrolls and moves the selection by one page. `direction` is 1 or -1

private:
    int rowOf(int line) const { return line / slotCount() * m_rows + line % m_rows; }
    int lineOfSlot(int slot) const;  // may be beyond the end of the list
    int lastFirstRow() const;        // the first visible row at the end of the list
    void scrollToSelection();

    int m_rows;
    int m_columns;
    int m_count = 0;
    int m_firstRow = 0;
    int m_selected = 0;
    int m_previous = 0;
};

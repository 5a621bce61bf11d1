// Which part of a list the screen shows, and which line is selected. No move goes beyond an end of the list.
//
// Lines are numbered from 0 in the list; places are numbered from 0 on the screen, down the left column and then down
// the right one. Scrolling never moves a line to the other column: with two columns of four rows, lines 0 to 3 stand at
// the left, 4 to 7 beside them, and 8 to 11 below 0 to 3.
#pragma once

class ListPosition {
public:
    explicit ListPosition(int rows, int columns = 1) : m_rows(rows), m_columns(columns) {}

    int lineCount() const { return m_count; }
    int places() const { return m_rows * m_columns; }
    int firstVisibleLine() const { return lineOfPlace(0); }
    int selectedLine() const { return m_selected; }
    int previousSelectedLine() const { return m_previous; }  // 0 also if there was none. The list may no longer have it
    bool contains(int line) const { return line >= 0 && line < m_count; }

    int lineAt(int place) const;  // -1: the place is empty
    int placeOf(int line) const;  // -1: the line is not on the screen

    void setLineCount(int count);  // if the selected line is gone, this selects the last line

    void select(int line);  // scrolls no further than is needed to show the line. Ignores a line that does not exist
    void selectOnPage(int line, int firstVisibleLine);  // as select(), after a scroll to firstVisibleLine

    void moveSelection(int lines);  // by so many lines down; below 0: up
    void scrollRows(int rows);      // scrolls by so many rows down (below 0: up), and selects the first line shown
    void turnPage(int direction);   // scrolls and moves the selection by a whole screen. 1: down, -1: up

private:
    int rowOf(int line) const { return line / places() * m_rows + line % m_rows; }
    int lineOfPlace(int place) const;
    int lastFirstRow() const;  // the first visible row when the end of the list is shown
    void showSelection();      // scrolls until the selected line is on the screen

    int m_rows;
    int m_columns;
    int m_count = 0;
    int m_firstRow = 0;
    int m_selected = 0;
    int m_previous = 0;
};

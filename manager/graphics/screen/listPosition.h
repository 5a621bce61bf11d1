// Where in its list a screen stands: the lines it shows and the one that is selected. Lists do not wrap around.
//
// With two columns every line keeps its column: of each page of lines the first half stands at the left, the second at
// the right, and the screen moves over them row by row. Places on the screen count down the left column, then the
// right.
#pragma once

class ListPosition {
public:
    explicit ListPosition(int rows, int columns = 1) : m_rows(rows), m_columns(columns) {}

    int lineCount() const { return m_count; }
    int places() const { return m_rows * m_columns; }
    int firstVisibleLine() const { return lineOfPlace(0); }
    int selectedLine() const { return m_selected; }
    int previousSelectedLine() const { return m_previous; }  // before the last change
    bool contains(int line) const { return line >= 0 && line < m_count; }

    int lineAt(int place) const;  // -1 for a place without a line
    int placeOf(int line) const;  // -1 for a line that is not on the screen

    void setLineCount(int count);

    // These two change nothing for a line outside the list, and move the lines no further than they must to show it.
    void select(int line);
    void selectOnPage(int line, int firstVisibleLine);

    void moveSelection(int lines);  // down; below 0 up
    void moveLines(int rows);       // and selects the first on the screen
    void turnPage(int direction);   // 1 down, -1 up

private:
    int rowOf(int line) const { return line / places() * m_rows + line % m_rows; }
    int lineOfPlace(int place) const;
    int lastFirstRow() const;  // with the screen full
    void showSelection();

    int m_rows;
    int m_columns;
    int m_count = 0;
    int m_firstRow = 0;
    int m_selected = 0;
    int m_previous = 0;
};

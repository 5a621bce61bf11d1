// Where in its list a screen stands: the lines it shows and the one that is selected. Lists do not wrap around.
#pragma once

#include "manager/graphics/screen/scrollBar.h"

class ListPosition : public CInterfaceScrollBar {
public:
    explicit ListPosition(int screenLines) : m_screenLines(screenLines) {}

    int getFirstVisibleLine() const override { return m_first; }
    int getSelectedLine() const override { return m_selected; }
    int getLineCount() const override { return m_count; }
    int getScreenLineCount() const override { return m_screenLines; }
    int previousSelectedLine() const { return m_previous; }  // before the last change
    bool isVisible(int line) const { return line >= m_first && line < m_first + m_screenLines && line < m_count; }

    void setLineCount(int count);
    void set(int first, int count, int screenLines);

    // These two change nothing for a line outside the list. The first moves the lines no further than it must.
    void select(int line);
    void selectOnPage(int line, int first);

    void moveSelection(int lines);  // down; below 0 up
    void moveLines(int lines);      // and selects the first on the screen
    void turnPage(int direction);   // 1 down, -1 up

private:
    bool contains(int line) const { return line >= 0 && line < m_count; }
    int lastFirst() const;  // with the screen full
    void setSelected(int line);

    int m_screenLines;
    int m_count = 0;
    int m_first = 0;
    int m_selected = 0;
    int m_previous = 0;
};

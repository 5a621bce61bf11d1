// The cursor of a list on the phone screen: the selected entry, and the first entry of the current page.
//
// A "position" is the index of an entry in the list. A "cell" is the index of a visible row: the cells are counted down
// the left column, then down the right one.
//
// A list of one column scrolls by lines, and wraps around at its end. A list of two columns scrolls by pages. Its last
// page may overlap the previous one, so that it is at least half full.
#pragma once

#include <span>

class ListCursor {
public:
    int count() const { return m_count; }
    int selected() const { return m_selected; }                              // 0 if the list is empty
    int first() const { return m_first; }                                    // the position of the first visible entry
    int pageSize() const { return m_pageSize; }                              // the number of cells
    int rows() const { return m_twoColumns ? m_pageSize / 2 : m_pageSize; }  // of the page
    // Returns the position of the entry in this cell, or -1 if the cell is empty. With two columns, this is not always
    // first() + cell.
    int entryAt(int cell) const;
    bool shows(int position) const;
    bool hasMoreAbove() const { return m_first > 0; }
    bool hasMoreBelow() const { return m_first < lastFirst(); }

    // Both keep the selected position, or select the last entry if the list has become shorter.
    void setCount(int count);
    void setPage(int pageSize, bool twoColumns);

    // Selects the entry at this position, or the nearest one, and scrolls as little as possible.
    void select(int position);
    // Selects the entry, and scrolls to the page that contains it and has the greatest sum of `weights`, one for each
    // position. A list of two columns ignores the weights.
    void selectAmong(int position, std::span<const int> weights);

    // For both, 1 means down and -1 up.
    void moveLine(int direction);  // wraps around, also with two columns
    // Shows the next page, and selects its first entry. At the end, a list of one column wraps around, and a list of
    // two columns stays on the page. If all entries fit on one page, moves by a line.
    void movePage(int direction);

private:
    int lastFirst() const;                    // the first position of the last page
    int firstOfPageWith(int position) const;  // in two columns
    int rowOf(int position) const;            // counted from the top of the list, across pages

    int m_count = 0;
    int m_pageSize = 1;
    bool m_twoColumns = false;
    int m_selected = 0;
    int m_first = 0;
};

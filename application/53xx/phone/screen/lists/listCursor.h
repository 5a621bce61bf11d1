// Where the user stands in one of the phone's lists: the selected entry and the first one of the page.
//
// A list of one column scrolls freely and wraps around. One of two columns moves by whole pages; only its last page may
// begin earlier, when it would be less than half full.
#pragma once

#include <span>

class ListCursor {
public:
    int count() const { return m_count; }
    int selected() const { return m_selected; }
    int first() const { return m_first; }
    int places() const { return m_page; }
    int rows() const { return m_twoColumns ? m_page / 2 : m_page; }
    int entryAt(int place) const;  // places count down the left column, then the right; -1 for an empty one
    bool shows(int position) const;
    bool hasMoreAbove() const { return m_first > 0; }
    bool hasMoreBelow() const { return m_first < lastFirst(); }

    // Both keep the selection, as far as the list reaches.
    void setCount(int count);
    void setPage(int entries, bool twoColumns);

    void select(int position);  // and moves the page no further than it must
    // On the page that carries the most weight; one for each entry.
    void selectAmong(int position, std::span<const int> weights);
    void moveLine(int direction);  // 1 down, -1 up
    void movePage(int direction);

private:
    int lastFirst() const;
    int firstOfPageWith(int position) const;  // of two columns
    int rowOf(int position) const;

    int m_count = 0;
    int m_page = 1;
    bool m_twoColumns = false;
    int m_selected = 0;
    int m_first = 0;
};

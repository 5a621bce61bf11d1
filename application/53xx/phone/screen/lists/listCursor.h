// Where the user stands in a list of the phone: the selected entry, and the first one of the page that shows.
//
// A "position" counts the entries of the list from 0. A "place" counts the spots on the page from 0: down the left
// column, then down the right one.
//
// A list of one column scrolls line by line, and its end leads back to its beginning. A list of two columns moves by
// whole pages. Its last page may begin earlier, so that it is at least half full.
#pragma once

#include <span>

class ListCursor {
public:
    int count() const { return m_count; }
    int selected() const { return m_selected; }  // 0 also for an empty list
    int first() const { return m_first; }
    int places() const { return m_page; }
    int rows() const { return m_twoColumns ? m_page / 2 : m_page; }  // of the page
    int entryAt(int place) const;  // its position; -1: the place is empty. In two columns not always first() + place
    bool shows(int position) const;
    bool hasMoreAbove() const { return m_first > 0; }
    bool hasMoreBelow() const { return m_first < lastFirst(); }

    // Both keep the selected position, or select the end of the list if that has become shorter.
    void setCount(int count);
    void setPage(int entries, bool twoColumns);  // `entries`: places of a page

    // Selects the entry at this position, or the nearest one if there is none. Moves the page no further than it must.
    void select(int position);
    // Selects the entry. Of all pages with this entry, shows the one with the greatest sum of `weights`, one for each
    // position. In a list of two columns the weights do not count.
    void selectAmong(int position, std::span<const int> weights);

    // For both, 1 means down and -1 up.
    void moveLine(int direction);  // from the last entry to the first and back, also in two columns
    // Shows the next page, and selects its first entry. After its last page, a list of one column goes on at the other
    // end, and a list of two columns stays on the page. If all entries fit on one page, moves by a line.
    void movePage(int direction);

private:
    int lastFirst() const;                    // the first position of the last page
    int firstOfPageWith(int position) const;  // in two columns
    int rowOf(int position) const;            // counted from the beginning of the list

    int m_count = 0;
    int m_page = 1;
    bool m_twoColumns = false;
    int m_selected = 0;
    int m_first = 0;
};

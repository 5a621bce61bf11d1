#include "application/53xx/phone/screen/lists/listCursor.h"

#include <algorithm>
#include <numeric>

int ListCursor::lastFirst() const {
    const int first = std::max(0, m_count - m_pageSize);
    const int offGrid = first % m_pageSize;
    return m_twoColumns && offGrid >= m_pageSize / 2 ? first - offGrid + m_pageSize : first;
}

int ListCursor::firstOfPageWith(int position) const {
    return std::min(position / m_pageSize * m_pageSize, lastFirst());
}

// An entry always stays in its column. So a last page that overlaps the previous one shows the lower rows of that page,
// and the upper rows of the next.
int ListCursor::rowOf(int position) const {
    return position / m_pageSize * rows() + position % rows();
}

bool ListCursor::shows(int position) const {
    return rowOf(position) >= rowOf(m_first) && rowOf(position) < rowOf(m_first) + rows();
}

int ListCursor::entryAt(int cell) const {
    const int row = rowOf(m_first) + cell % rows();
    const int entry = row / rows() * m_pageSize + cell / rows() * rows() + row % rows();
    return cell >= 0 && cell < m_pageSize && entry < m_count ? entry : -1;
}

void ListCursor::setCount(int count) {
    m_count = count;
    m_first = std::min(m_first, lastFirst());
    select(m_selected);
}

void ListCursor::setPage(int pageSize, bool twoColumns) {
    if (pageSize == m_pageSize && twoColumns == m_twoColumns)
        return;
    m_pageSize = pageSize;
    m_twoColumns = twoColumns;
    m_first = 0;
    select(m_selected);
}

void ListCursor::select(int position) {
    m_selected = std::clamp(position, 0, std::max(0, m_count - 1));
    if (shows(m_selected))
        return;
    m_first = m_twoColumns ? firstOfPageWith(m_selected) : std::clamp(m_first, m_selected - m_pageSize + 1, m_selected);
}

void ListCursor::selectAmong(int position, std::span<const int> weights) {
    select(position);
    if (m_twoColumns) {
        m_first = firstOfPageWith(m_selected);
        return;
    }
    int heaviest = -1;
    for (int first = std::max(0, m_selected - m_pageSize + 1); first <= std::min(m_selected, lastFirst()); ++first) {
        const auto page = weights.subspan(first, std::min(m_pageSize, m_count - first));
        const int weight = std::accumulate(page.begin(), page.end(), 0);
        if (weight > heaviest) {
            heaviest = weight;
            m_first = first;
        }
    }
}

void ListCursor::moveLine(int direction) {
    if (m_count > 0)
        select((m_selected + direction + m_count) % m_count);
}

void ListCursor::movePage(int direction) {
    if (m_count <= m_pageSize)
        return moveLine(direction);
    const bool atEnd = direction > 0 ? !hasMoreBelow() : !hasMoreAbove();
    if (atEnd && !m_twoColumns)
        m_first = lastFirst() - m_first;
    else
        m_first = std::clamp(m_first + direction * m_pageSize, 0, lastFirst());
    m_selected = m_first;
}

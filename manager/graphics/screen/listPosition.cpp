#include "manager/graphics/screen/listPosition.h"

#include <algorithm>

int ListPosition::lastFirst() const {
    return std::max(0, m_count - m_screenLines);
}

void ListPosition::setSelected(int line) {
    if (line == m_selected)
        return;
    m_previous = m_selected;
    m_selected = line;
}

void ListPosition::setLineCount(int count) {
    m_count = count;
    m_selected = std::clamp(m_selected, 0, std::max(0, count - 1));
    m_first = std::min(m_first, lastFirst());
}

void ListPosition::set(int first, int count, int screenLines) {
    m_screenLines = screenLines;
    m_count = count;
    m_first = first;
}

void ListPosition::select(int line) {
    if (!contains(line))
        return;
    setSelected(line);
    m_first = std::clamp(m_first, std::max(0, line - m_screenLines + 1), line);
}

void ListPosition::selectOnPage(int line, int first) {
    if (!contains(line) || !contains(first))
        return;
    setSelected(line);
    m_first = first;
}

void ListPosition::moveSelection(int lines) {
    select(std::clamp(m_selected + lines, 0, std::max(0, m_count - 1)));
}

void ListPosition::moveLines(int lines) {
    m_first = std::clamp(m_first + lines, 0, lastFirst());
    setSelected(m_first);
}

void ListPosition::turnPage(int direction) {
    const int lines = direction * m_screenLines;
    m_first = std::clamp(m_first + lines, 0, lastFirst());
    moveSelection(lines);
}

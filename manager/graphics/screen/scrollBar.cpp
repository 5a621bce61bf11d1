#include "manager/graphics/screen/scrollBar.h"

#include <algorithm>

namespace {

constexpr int COLOUR_TRACK = 24;
constexpr int COLOUR_THUMB = 2;
constexpr int LEAST_THUMB = 6;

// Top and height of the thumb on a track of the given height; no line lies above the first or below the last.
std::pair<int, int> thumb(int track, int first, int count, int visible) {
    const int height = std::clamp(track * visible / count, std::min(LEAST_THUMB, track), track);
    const int hidden = count - visible;
    return {(track - height) * std::clamp(first, 0, hidden) / hidden, height};
}

}  // namespace

CScrollBar::CScrollBar(const CInterfaceScrollBar& owner, const CRect& rect, const DisplayLayout& layout)
    : CWidget(rect, true, layout), m_owner(owner) {
    m_name = "CScrollBar";
}

// Nothing shows while the whole list does.
void CScrollBar::draw() {
    const int count = m_owner.getLineCount();
    const int visible = std::max(1, m_owner.getScreenLineCount());
    if (count <= visible)
        return;
    const int margin = layout().colour ? 1 : 0;
    const int barWidth = width() - 2 * margin - 1;  // one pixel stays free beside the rows
    if (layout().colour)
        m_surface->FillRect(margin, margin, barWidth, height() - 2 * margin, COLOUR_TRACK, COLOUR_TRACK);
    else
        m_surface->FillRect(0, 0, barWidth, height(), COLOUR_BLACK, COLOUR_WHITE);
    const auto [top, thumbHeight] = thumb(height() - 2 * margin, m_owner.getFirstVisibleLine(), count, visible);
    const int colour = layout().colour ? COLOUR_THUMB : COLOUR_BLACK;
    m_surface->FillRect(margin, margin + top, barWidth, thumbHeight, colour, colour);
}

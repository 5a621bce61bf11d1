#include "manager/graphics/screen/scrollBar.h"

#include <algorithm>

#include "manager/graphics/display/displayState.h"

namespace {

constexpr int MIN_THUMB = 6;

}  // namespace

CScrollBar::CScrollBar(const CInterfaceScrollBar& owner, const CRect& rect, const DisplayLayout& layout)
    : CWidget(rect, true, layout), m_owner(owner) {
    m_name = "CScrollBar";
}

void CScrollBar::draw() {
    const int count = m_owner.getLineCount();
    const int visible = std::max(1, m_owner.getScreenLineCount());
    if (count <= visible)
        return;
    if (m_layout.kind == DisplayLayout::medium)
        return drawPictures(count - visible);

    const int thumbHeight = std::clamp(height() * visible / count, std::min(MIN_THUMB, height()), height());
    const int barWidth = width() - 1;  // leaves one pixel free beside the rows
    const int track = m_layout.colour ? COLOUR_LIGHT_GREY : COLOUR_WHITE;
    const int thumb = m_layout.colour ? COLOUR_DARK_GREY : COLOUR_BLACK;
    m_surface->FillRect(0, 0, barWidth, height(), m_layout.colour ? track : COLOUR_BLACK, track);
    m_surface->FillRect(0, thumbTop(thumbHeight, count - visible), barWidth, thumbHeight, thumb, thumb);
}

void CScrollBar::drawPictures(int hiddenLines) {
    const std::string folder = std::string("res://5311/common/line/") + (displayState.greyScale ? "GS/" : "");
    const std::string thumb = folder + "scroll_tab.jpg";
    int thumbWidth = 0, thumbHeight = 0;
    m_surface->DrawImage(folder + "scroll_active.jpg", 0, 0);
    if (m_surface->GetImageSize(thumb, &thumbWidth, &thumbHeight))
        m_surface->DrawImage(thumb, 0, thumbTop(thumbHeight, hiddenLines));
}

int CScrollBar::thumbTop(int thumbHeight, int hiddenLines) const {
    return (height() - thumbHeight) * std::clamp(m_owner.getFirstVisibleLine(), 0, hiddenLines) / hiddenLines;
}

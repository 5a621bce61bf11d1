#include "manager/graphics/screen/scrollBar.h"

#include <algorithm>

#include "manager/graphics/display/displayState.h"

namespace {

constexpr int MIN_TAB = 6;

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

    const int tabHeight = std::clamp(height() * visible / count, std::min(MIN_TAB, height()), height());
    const int barWidth = width() - 1;  // leaves one pixel free beside the rows
    const int track = m_layout.colour ? COLOUR_LIGHT_GREY : COLOUR_WHITE;
    const int tab = m_layout.colour ? COLOUR_DARK_GREY : COLOUR_BLACK;
    m_surface->FillRect(0, 0, barWidth, height(), m_layout.colour ? track : COLOUR_BLACK, track);
    m_surface->FillRect(0, tabTop(tabHeight, count - visible), barWidth, tabHeight, tab, tab);
}

void CScrollBar::drawPictures(int hiddenLines) {
    const std::string folder = std::string("res://5311/common/line/") + (displayState.greyScale ? "GS/" : "");
    const std::string tab = folder + "scroll_tab.jpg";
    int tabWidth = 0, tabHeight = 0;
    m_surface->DrawImage(folder + "scroll_active.jpg", 0, 0);
    if (m_surface->GetImageSize(tab, &tabWidth, &tabHeight))
        m_surface->DrawImage(tab, 0, tabTop(tabHeight, hiddenLines));
}

int CScrollBar::tabTop(int tabHeight, int hiddenLines) const {
    return (height() - tabHeight) * std::clamp(m_owner.getFirstVisibleLine(), 0, hiddenLines) / hiddenLines;
}

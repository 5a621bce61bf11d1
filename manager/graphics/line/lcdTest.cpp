#include "manager/graphics/line/lcdTest.h"

CLcdTest::CLcdTest(const DisplayLayout& layout) : CWidget(layout.lcdTest, true, layout) {
    m_name = "CLcdTest";
}

void CLcdTest::draw() {
    const bool large = m_layout.kind == DisplayLayout::large || m_layout.kind == DisplayLayout::largeAlternate;
    m_surface->FillRect(0, 0, width(), height(), COLOUR_BLACK, large ? COLOUR_WHITE : COLOUR_BLACK);
}

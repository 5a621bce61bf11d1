#include "manager/graphics/line/lcdTest.h"

CLcdTest::CLcdTest(const DisplayLayout& layout) : CWidget(layout.lcdTest, true, layout) {
    m_name = "CLcdTest";
}

void CLcdTest::draw() {
    m_surface->FillRect(0, 0, width(), height(), COLOUR_BLACK, m_layout.isLarge() ? COLOUR_WHITE : COLOUR_BLACK);
}

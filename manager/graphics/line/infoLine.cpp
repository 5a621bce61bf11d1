#include "manager/graphics/line/infoLine.h"

#include "manager/graphics/display/iconIds.h"

namespace {
constexpr int ICON_FIELD = 1;
}  // namespace

CInfoLine::CInfoLine(const DisplayLayout& layout) : CLine(layout.infoLine, layout.lineMargins, layout) {
    m_name = "CInfoLine";
    m_nTemplateId = LINE_INFO;
    m_running = true;
}

// Restores the template, since a record may have named another one.
void CInfoLine::repaint() {
    DisplayLock lock;
    setLineMode(LINE_INFO);
    setFieldValue(ICON_FIELD, ICON_NONE);
    CLine::repaint();
}

// On the 320 x 240 display, the background picture of the panel shows through.
int CInfoLine::getFillColor() const {
    return m_layout.kind == DisplayLayout::medium ? COLOUR_NONE : COLOUR_WHITE;
}

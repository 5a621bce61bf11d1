#include "manager/graphics/line/infoLine.h"

namespace {
constexpr int TEXT_AND_ICON = 46;
constexpr int ICON_FIELD = 1;
constexpr int NO_ICON = -1;
}  // namespace

CInfoLine::CInfoLine(const DisplayLayout& layout) : CLine(layout.infoLine, layout.lineMargins, layout) {
    m_name = "CInfoLine";
    m_nTemplateId = TEXT_AND_ICON;
    m_running = true;
}

// Records may name other templates: this line always shows its text.
void CInfoLine::repaint() {
    DisplayLock lock;
    setLineMode(TEXT_AND_ICON);
    setFieldValue(ICON_FIELD, NO_ICON);
    CLine::repaint();
}

// On the 320 x 240 display the panel's picture shows.
int CInfoLine::getFillColor() const {
    return m_layout.kind == DisplayLayout::medium ? COLOUR_NONE : COLOUR_WHITE;
}

/*
 * Places a line at one of the layout's local positions, and keeps the range of its progress dots
 * in field 0 for the next repaint.
 */
#include "manager/graphics/line/localLine.h"

CLocalLine::CLocalLine(int index, const DisplayLayout& layout)
    : CLine(layout.localLine[index >= 0 && index < layout.localLineCount ? index : 0], layout.localMargins, layout) {
    m_name = "CLocalLine";
    m_nTemplateId = LINE_PROMPT;
    m_running = true;
}

void CLocalLine::setDotRange(int first, int last) {
    DisplayLock lock;
    m_LineRecord.fields[0].markStart = static_cast<int16_t>(first);
    m_LineRecord.fields[0].lastDot = static_cast<int16_t>(last);
}

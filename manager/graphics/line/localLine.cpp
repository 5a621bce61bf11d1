#include "manager/graphics/line/localLine.h"

CLocalLine::CLocalLine(int index, const DisplayLayout& layout)
    : CLine(layout.localLine[index >= 0 && index < layout.localLineCount ? index : 0], layout.localMargins, layout) {
    constexpr int ONE_TEXT = 27;
    m_name = "CLocalLine";
    m_nTemplateId = ONE_TEXT;
    m_running = true;
}

void CLocalLine::setDotRange(int first, int last) {
    DisplayLock lock;
    m_LineRecord.fields[0].markStart = static_cast<int16_t>(first);
    m_LineRecord.fields[0].lastDot = static_cast<int16_t>(last);
}

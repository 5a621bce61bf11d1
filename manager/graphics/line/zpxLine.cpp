#include "manager/graphics/line/zpxLine.h"

#include <algorithm>

CLine_ZPX::CLine_ZPX(int slot, const DisplayLayout& layout) : CAppLine(slot, layout) {
    constexpr int MARGIN = 5;
    setFieldLimits(MARGIN, MARGIN);
}

// The record describes the fields. If it describes none, as in a row of a form, the ordinary template applies.
LineTemplate CLine_ZPX::shownTemplate() const {
    LineTemplate line = CAppLine::shownTemplate();
    if (m_LineRecord.zpxFieldCount <= 0)
        return line;
    line.fieldCount = std::min(m_LineRecord.zpxFieldCount, LineTemplate::FIELDS);
    line.placement = m_LineRecord.zpxOrder == LAST_FIRST ? LAST_FIRST : IN_ORDER;
    line.fields = m_LineRecord.zpxFields;
    return line;
}

std::string CLine_ZPX::rowPicture() const {
    if (const char* state = shownCallState())
        return rowPictureOf("ZPX/", state);
    if (isHalfWidth())
        return rowPictureOf("", "basic");
    return m_bSelectable ? std::string() : rowPictureOf("ZPX/", "basic");
}

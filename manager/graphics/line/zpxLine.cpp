#include "manager/graphics/line/zpxLine.h"

#include <algorithm>

namespace {

constexpr DisplayLayout::Margins MARGINS = {5, 5};

std::span<const FieldTemplate> ownFields(const StatusLineRecord& record) {
    const int count = std::clamp<int>(record.zpxFieldCount, 0, StatusLineRecord::FIELDS);
    return std::span(record.zpxFields).first(count);
}

}  // namespace

CLine_ZPX::CLine_ZPX(int row, const DisplayLayout& layout) : CAppLine(row, layout) {
    m_margins = MARGINS;
}

int CLine_ZPX::setLineData(const StatusLineRecord& record, int defaultMode) {
    DisplayLock lock;
    CAppLine::setLineData(record, defaultMode);
    if (const auto fields = ownFields(m_LineRecord); !fields.empty())
        takeFields(fields, lineTemplate(m_nTemplateId).editField);
    return 1;
}

// The rows of its forms are ordinary ones: they describe no fields.
void CLine_ZPX::layoutFields() {
    constexpr int LAST_FIRST = 3;
    const auto fields = ownFields(m_LineRecord);
    if (fields.empty())
        return CAppLine::layoutFields();
    CRect room = fieldArea();
    int count = static_cast<int>(fields.size());
    if (m_LineRecord.zpxOrder == LAST_FIRST) {
        --count;
        placeField(count, fields[count], room);
    }
    for (int i = 0; i < count; ++i)
        placeField(i, fields[i], room);
}

std::string CLine_ZPX::rowPicture() const {
    if (const char* state = shownCallState())
        return rowPictureOf("ZPX/", state);
    if (isHalfWidth())
        return rowPictureOf("", "basic");
    return m_bSelectable ? std::string() : rowPictureOf("ZPX/", "basic");
}

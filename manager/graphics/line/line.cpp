#include "manager/graphics/line/line.h"

#include <string>

CLine::CLine(const CRect& rect, const DisplayLayout::Margins& margins, const DisplayLayout& layout)
    : CWidget(rect, true, layout), m_margins(margins) {
    m_name = "CLine";
}

int CLine::setLineData(const StatusLineRecord& record, int defaultTemplate) {
    DisplayLock lock;
    setLineMode(record.namesTemplate() ? record.lineMode : defaultTemplate);
    m_LineRecord = record;

    // The widget may have shown another line before, so the icon is set even if this line has no call state.
    setIcon(record.stateIcon > 0 ? record.stateIcon : WIDGET_ICON_PLAIN);

    const LineTemplate line = shownTemplate();
    const bool edits = line.editField >= 0 && line.editField < line.fieldCount;
    setEditField(edits && line.fields[line.editField].kind == UI_FIELD_PASSWORD, edits ? line.editField : -1, false);
    for (int field = 0; field < line.fieldCount; ++field)
        copyField(field, line.fields[field].kind, field == line.editField);
    return 1;
}

void CLine::copyField(int field, int kind, bool edited) {
    const LineField& given = m_LineRecord.fields[field];
    setFieldMark(field, given.markStart, kind == UI_FIELD_TEXT_MARKED ? given.markLength : 0);
    switch (kind) {
        case UI_FIELD_TEXT:
        case UI_FIELD_TEXT_TAIL:
        case UI_FIELD_TEXT_MARKED:
        case UI_FIELD_TEXT_CONDENSED:
        case UI_FIELD_TEXT_ALT:
        case UI_FIELD_OVERLAY_TEXT:
        case UI_FIELD_SOFTKEY_TEXT:
            setFieldText(given.text, field);
            break;
        case UI_FIELD_MLS:
        case UI_FIELD_MLS_TAIL:
        case UI_FIELD_OVERLAY_MLS:
            setFieldMLS(given.value, field);
            break;
        case UI_FIELD_PASSWORD: {
            // The widget itself masks the password while the user edits it.
            const std::u16string masked(std::u16string_view(given.text).size(), u'*');
            setFieldText(edited && m_bHighlight ? given.text : masked.c_str(), field);
            break;
        }
        default:  // drawn from the record
            break;
    }
}

int CLine::setLineMode(int templateId) {
    DisplayLock lock;
    m_nTemplateId = templateId;
    return 1;
}

int CLine::getLineType() const {
    DisplayLock lock;
    return m_nTemplateId;
}

StatusLineRecord CLine::getTemplate() const {
    DisplayLock lock;
    return m_LineRecord;
}

void CLine::setFieldValue(int field, int value) {
    DisplayLock lock;
    m_LineRecord.fields[field].value = value;
}

int CLine::fieldValue(int field) const {
    DisplayLock lock;
    return m_LineRecord.fields[field].value;
}

void CLine::setHighlight(bool highlight) {
    DisplayLock lock;
    m_bHighlight = highlight;
}

bool CLine::isHighlighted() const {
    DisplayLock lock;
    return m_bHighlight;
}

void CLine::setSelectable(bool selectable) {
    DisplayLock lock;
    m_bSelectable = selectable;
}

void CLine::setLineTextColor(int colour) {
    DisplayLock lock;
    m_nTextColor = colour;
}

void CLine::setFieldLimits(int left, int right) {
    DisplayLock lock;
    if (left >= 0)
        m_margins.left = left;
    if (right >= 0)
        m_margins.right = right;
}

CRect CLine::fieldRect(int field) const {
    DisplayLock lock;
    return m_rcFields[field];
}

void CLine::draw() {
    chooseFont();
    paintLine();
    layoutFields();
}

void CLine::chooseFont() {
    m_surface->SetFontSize(m_fontSizeCode);
    m_surface->FitFont(rect());
}

void CLine::paintLine() {
    const int colour = getFillColor();
    m_surface->FillRect(0, 0, width(), height(), colour, colour);
}

void CLine::paintEntry() {
    const bool hasPicture = m_layout.kind == DisplayLayout::medium;
    if (!hasPicture || m_surface->DrawImage("res://5311/common/line/line_prompt_bkg.jpg", 0, 0) != 0)
        m_surface->FillRect(0, 0, width(), height(), entryColour(), entryColour());
}

// The background of a line for text entry. On a black-and-white display it is that of the line that is replaced: the
// title or the prompt.
int CLine::entryColour() const {
    if (m_layout.colour)
        return COLOUR_HIGHLIGHT;
    return m_layout.promptLine == m_layout.titleLine ? COLOUR_BLACK : COLOUR_WHITE;
}

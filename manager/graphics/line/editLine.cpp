/*
 * Adds text entry to a list line. The template of the line names the edited field, its mode and
 * its maximum length, and the text itself is stored in that field. On the phone's own screens and
 * on web pages, the password mode and the length set here take precedence over the template.
 * During a contact search, a list row changes its painting, margins and fill colour together.
 * Otherwise it looks like any CAppLine.
 */
#include "manager/graphics/line/editLine.h"

#include "manager/graphics/display/contactSearchMode.h"
#include "manager/graphics/panel/editType.h"

CEditLine::CEditLine(const DisplayLayout& layout) : CAppLine(0, layout) {
    m_name = "CEditLine";
    m_nTemplateId = LINE_ENTRY;
    m_bHighlight = true;
}

int CEditLine::setLineData(const StatusLineRecord& record, int defaultTemplate) {
    DisplayLock lock;
    const UNICODE_CHAR* before = getEditText();
    // A copy is needed, because the record may overwrite the field that `before` points into.
    const std::u16string typed = before ? before : u"";
    CAppLine::setLineData(record, defaultTemplate);
    // A record holds only the beginning of a long text. If the user has typed more, the line keeps the typed text.
    const std::u16string_view given = getEditText() ? getEditText() : u"";
    // If the user typed 60 characters and the record brings the first 50, all 60 are restored. A
    // shorter record, or one that differs, replaces the typed text.
    if (given.size() == FIELD_LENGTH && typed.starts_with(given))
        setEditText(typed.c_str(), false);
    return 1;
}

bool CEditLine::hasEditableText() const {
    const LineTemplate& line = lineTemplate(m_nTemplateId);
    // The index is checked before it is used below, since a template without an edited field has
    // -1.
    if (line.editField < 0 || line.editField >= line.fieldCount || line.editMode == EditTypes::EDIT_OFF)
        return false;
    const int kind = line.fields[line.editField].kind;
    return kind == UI_FIELD_TEXT || kind == UI_FIELD_PASSWORD;
}

int CEditLine::setEditText(const UNICODE_CHAR* text, bool repaintNow) {
    DisplayLock lock;
    if (!hasEditableText())
        return 0;
    const int field = getEditFieldIndex();
    // Where the line has its own settings, m_bPasswordMode decides even if the template has a
    // password field.
    const bool password =
        hasOwnSettings() ? m_bPasswordMode : lineTemplate(m_nTemplateId).fields[field].kind == UI_FIELD_PASSWORD;
    setEditField(password, field, false);
    setFieldText(text, field, getEditLength());
    if (repaintNow)
        repaint();
    return 1;
}

const UNICODE_CHAR* CEditLine::getEditText() const {
    DisplayLock lock;
    return hasEditableText() ? getFieldString(getEditFieldIndex()) : nullptr;
}

int CEditLine::getEditFieldIndex() const {
    return lineTemplate(getLineType()).editField;
}

int CEditLine::getEditMode() const {
    return lineTemplate(getLineType()).editMode;
}

int CEditLine::getEditLength() const {
    DisplayLock lock;
    // An own length counts only above 0 and only on rows with own settings. A value left over from
    // such a row has no effect once the line becomes a list row.
    return hasOwnSettings() && m_nEditLength > 0 ? m_nEditLength : lineTemplate(m_nTemplateId).editLength;
}

int CEditLine::setPasswordMode(bool password) {
    DisplayLock lock;
    if (!hasOwnSettings())
        return -1;
    m_bPasswordMode = password;
    setEditField(password, getEditFieldIndex(), false);
    return 1;
}

bool CEditLine::getPasswordMode() const {
    DisplayLock lock;
    return m_bPasswordMode;
}

int CEditLine::setEditLength(int length) {
    DisplayLock lock;
    if (!hasOwnSettings())
        return -1;
    m_nEditLength = length;
    return 1;
}

void CEditLine::setCursor(CursorMode mode, int position, bool keepCursorTask) {
    DisplayLock lock;
    // The password mode and length belong to one entry, so removing the cursor stops them from
    // carrying over to the next.
    if (mode == NO_CURSOR) {
        m_nEditLength = 0;
        m_bPasswordMode = false;
    }
    setEditCursor(mode, getEditFieldIndex(), position, false, keepCursorTask);
}

// Evaluated anew at each call, so switching the search on or off changes the look at the next
// painting, without any state to update here.
bool CEditLine::isContactSearch() const {
    return m_nStyle == LIST_ROW && contactSearchMode.isOn;
}

void CEditLine::paintLine() {
    if (isContactSearch())
        paintEntry();
    else
        CAppLine::paintLine();
}

DisplayLayout::Margins CEditLine::margins() const {
    return isContactSearch() ? m_layout.lineMargins : CAppLine::margins();
}

int CEditLine::getFillColor() const {
    return isContactSearch() ? entryColour() : CAppLine::getFillColor();
}

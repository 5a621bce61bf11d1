#include "manager/graphics/screen/selectionPanel.h"

#include <algorithm>

namespace {

constexpr int MOST_LINE_SOFT_KEYS = 15;

// Pictures are only lent while a record is handed over.
D_SOFTKEY withoutPicture(D_SOFTKEY record) {
    record.picture = nullptr;
    record.pictureBytes = 0;
    record.twoColourPicture = nullptr;
    return record;
}

}  // namespace

void CSelectionPanel::setPrompt(const UNICODE_CHAR* text, int alignment, bool repaint) {
    DisplayLock lock;
    m_ownPrompt = {0, text ? text : u"", alignment};
    m_linePromptShown = false;
    CPanel::setPrompt(text, alignment, repaint);
}

void CSelectionPanel::setPromptMLS(int textId, int alignment, bool repaint) {
    DisplayLock lock;
    m_ownPrompt = {textId, {}, alignment};
    m_linePromptShown = false;
    CPanel::setPromptMLS(textId, alignment, repaint);
}

void CSelectionPanel::setSubTitle(const UNICODE_CHAR* text, bool repaint) {
    DisplayLock lock;
    m_ownSubTitle = {0, text ? text : u"", ALIGN_CENTRE};
    m_lineSubTitleShown = false;
    CPanel::setSubTitle(text, repaint);
}

void CSelectionPanel::setSubTitleMLS(int textId, bool repaint) {
    DisplayLock lock;
    m_ownSubTitle = {textId, {}, ALIGN_CENTRE};
    m_lineSubTitleShown = false;
    CPanel::setSubTitleMLS(textId, repaint);
}

int CSelectionPanel::setSoftKeys(const D_SOFTKEY* records, int count, bool repaint) {
    DisplayLock lock;
    m_ownSoftKeys.clear();
    for (int i = 0; records && i < std::min(count, CSoftkeyPanel::KEYS); ++i)
        m_ownSoftKeys.push_back(withoutPicture(records[i]));
    m_lineSoftKeysShown = false;
    return CPanel::setSoftKeys(records, count, repaint);
}

int CSelectionPanel::setSoftKey(int index, const D_SOFTKEY& record) {
    DisplayLock lock;
    if (index >= 0 && index < static_cast<int>(m_ownSoftKeys.size())) {
        const int type = m_ownSoftKeys[index].nType;
        m_ownSoftKeys[index] = withoutPicture(record);
        m_ownSoftKeys[index].nType = type;
    }
    return CPanel::setSoftKey(index, record);
}

int CSelectionPanel::deleteSoftKeys(bool repaint) {
    DisplayLock lock;
    m_ownSoftKeys.clear();
    m_lineSoftKeysShown = false;
    return CPanel::deleteSoftKeys(repaint);
}

int CSelectionPanel::clear() {
    DisplayLock lock;
    m_editedLine = -1;
    return CPanel::clear();
}

void CSelectionPanel::followLine(const StatusLineRecord* record, int line, int row) {
    DisplayLock lock;
    static const StatusLineRecord NONE;
    const StatusLineRecord& followed = record ? *record : NONE;
    followEditing(followed, record ? line : -1, row);
    followText(followed);
    followSoftKeys(followed);
}

void CSelectionPanel::followText(const StatusLineRecord& record) {
    const Caption prompt = {record.promptMLS, record.prompt, ALIGN_LEFT};
    if (!prompt.isEmpty() || m_linePromptShown)
        showPrompt(prompt.isEmpty() ? m_ownPrompt : prompt);
    m_linePromptShown = !prompt.isEmpty();

    const Caption subTitle = {record.subTitleMLS, record.subTitle, record.subTitleAlign};
    if (!subTitle.isEmpty() || m_lineSubTitleShown)
        showSubTitle(subTitle.isEmpty() ? m_ownSubTitle : subTitle);
    m_lineSubTitleShown = !subTitle.isEmpty();
}

void CSelectionPanel::showPrompt(const Caption& prompt) {
    if (prompt.textId > 0)
        CPanel::setPromptMLS(prompt.textId, prompt.alignment, true);
    else
        CPanel::setPrompt(prompt.text.c_str(), prompt.alignment, true);
}

void CSelectionPanel::showSubTitle(const Caption& subTitle) {
    if (subTitle.textId > 0)
        setSubTitleMLSAligned(subTitle.textId, subTitle.alignment, true);
    else
        setSubTitleAligned(subTitle.text.c_str(), subTitle.alignment, true);
}

void CSelectionPanel::followSoftKeys(const StatusLineRecord& record) {
    const bool ofLine = record.softKeyCount >= 1 && record.softKeyCount <= MOST_LINE_SOFT_KEYS;
    if (ofLine)
        CPanel::setSoftKeys(record.softKeys.data(), record.softKeyCount, true);
    else if (m_lineSoftKeysShown)
        CPanel::setSoftKeys(m_ownSoftKeys.data(), static_cast<int>(m_ownSoftKeys.size()), true);
    m_lineSoftKeysShown = ofLine;
}

// The text of the record counts when editing begins; from then on the panel has it.
void CSelectionPanel::followEditing(const StatusLineRecord& record, int line, int row) {
    const LineTemplate& description = lineTemplate(record.lineMode);
    const bool editable = line >= 0 && description.editMode > 0 && description.editField >= 0;
    if (editable && line != m_editedLine) {
        setEditMode(EDIT_OFF);
        setEditMode(description.editMode, row, 0, description.editParameter);
        m_editedLine = line;
        m_pEditLine->setLineData(record, record.lineMode);
        setEditText(record.fields[description.editField].text, false);
    } else if (!editable && m_editedLine >= 0) {
        setEditMode(EDIT_OFF);
        m_editedLine = -1;
    }
}

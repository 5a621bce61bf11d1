#include "manager/graphics/screen/selectionPanel.h"

#include <algorithm>
#include <iterator>
#include <span>

namespace {

constexpr int MAX_LINE_SOFT_KEYS = 15;
constexpr int NO_LINE = -1;

std::vector<D_SOFTKEY> copyOf(const D_SOFTKEY* records, int count) {
    std::vector<D_SOFTKEY> copy;
    if (records)
        std::ranges::transform(std::span(records, std::clamp(count, 0, CSoftkeyPanel::KEYS)), std::back_inserter(copy),
                               withoutPictures);
    return copy;
}

bool offersToConfirm(const D_SOFTKEY& key) {
    return isConfirmKey(key.nType) && key.bHighlighted;
}

bool isEditable(const StatusLineRecord& record) {
    const LineTemplate& description = lineTemplate(record.lineMode);
    return description.editMode > CPanel::EDIT_OFF && description.editField >= 0;
}

const UNICODE_CHAR* editedTextOf(const StatusLineRecord& record) {
    return record.fields[lineTemplate(record.lineMode).editField].text;
}

}  // namespace

// --- The panel's own prompt, sub-title and keys ---

void CSelectionPanel::setPrompt(const UNICODE_CHAR* text, int alignment, bool repaint) {
    DisplayLock lock;
    m_ownPrompt = {0, text ? text : u"", alignment};
    m_linePrompt.reset();
    CPanel::setPrompt(text, alignment, repaint);
}

void CSelectionPanel::setPromptMLS(int textId, int alignment, bool repaint) {
    DisplayLock lock;
    m_ownPrompt = {textId, {}, alignment};
    m_linePrompt.reset();
    CPanel::setPromptMLS(textId, alignment, repaint);
}

void CSelectionPanel::setSubTitle(const UNICODE_CHAR* text, bool repaint) {
    DisplayLock lock;
    m_ownSubTitle = {0, text ? text : u"", ALIGN_CENTRE};
    m_lineSubTitle.reset();
    CPanel::setSubTitle(text, repaint);
}

void CSelectionPanel::setSubTitleMLS(int textId, bool repaint) {
    DisplayLock lock;
    m_ownSubTitle = {textId, {}, ALIGN_CENTRE};
    m_lineSubTitle.reset();
    CPanel::setSubTitleMLS(textId, repaint);
}

// Changed keys are painted even without `repaint`, since screens also set them in cbLineUpdate.
int CSelectionPanel::setSoftKeys(const D_SOFTKEY* records, int count, bool repaint) {
    DisplayLock lock;
    std::vector<D_SOFTKEY> keys = copyOf(records, count);
    const bool changed = keys != m_ownSoftKeys || !m_lineSoftKeys.empty();
    m_ownSoftKeys = std::move(keys);
    m_lineSoftKeys.clear();
    return CPanel::setSoftKeys(records, count, repaint || changed);
}

int CSelectionPanel::setSoftKey(int index, const D_SOFTKEY& record) {
    DisplayLock lock;
    if (index >= 0 && index < std::ssize(m_ownSoftKeys)) {
        const int type = m_ownSoftKeys[index].nType;
        m_ownSoftKeys[index] = withoutPictures(record);
        m_ownSoftKeys[index].nType = type;
    }
    return CPanel::setSoftKey(index, record);
}

int CSelectionPanel::deleteSoftKeys(bool repaint) {
    DisplayLock lock;
    m_ownSoftKeys.clear();
    m_lineSoftKeys.clear();
    return CPanel::deleteSoftKeys(repaint);
}

// --- The prompt, sub-title and keys of the selected line ---

void CSelectionPanel::applyLine(const Record& record, int line, int slot) {
    static const StatusLineRecord NONE;
    DisplayLock lock;
    applyEditing(record, line, slot);
    const StatusLineRecord& applied = record ? *record : NONE;
    applyPrompt(applied);
    applySubTitle(applied);
    applySoftKeys(applied);
}

std::optional<CSelectionPanel::Caption> CSelectionPanel::captionOf(int textId, const UNICODE_CHAR* text,
                                                                   int alignment) {
    if (textId <= 0 && *text == 0)
        return std::nullopt;
    return Caption{textId, text, alignment};
}

void CSelectionPanel::applyPrompt(const StatusLineRecord& record) {
    const std::optional<Caption> ofLine = captionOf(record.promptMLS, record.prompt, ALIGN_LEFT);
    if (ofLine == m_linePrompt)
        return;
    m_linePrompt = ofLine;
    const Caption& prompt = ofLine ? *ofLine : m_ownPrompt;
    if (prompt.textId > 0)
        CPanel::setPromptMLS(prompt.textId, prompt.alignment, true);
    else
        CPanel::setPrompt(prompt.text.c_str(), prompt.alignment, true);
    if (!hasPrompt())
        showSubTitle();  // the prompt had replaced the sub-title
}

void CSelectionPanel::applySubTitle(const StatusLineRecord& record) {
    const std::optional<Caption> ofLine = captionOf(record.subTitleMLS, record.subTitle, record.subTitleAlign);
    if (ofLine == m_lineSubTitle)
        return;
    m_lineSubTitle = ofLine;
    showSubTitle();
}

void CSelectionPanel::showSubTitle() {
    const Caption& subTitle = m_lineSubTitle ? *m_lineSubTitle : m_ownSubTitle;
    if (subTitle.textId > 0)
        setSubTitleMLSAligned(subTitle.textId, subTitle.alignment, true);
    else
        setSubTitleAligned(subTitle.text.c_str(), subTitle.alignment, true);
}

void CSelectionPanel::applySoftKeys(const StatusLineRecord& record) {
    const int count = record.softKeyCount <= MAX_LINE_SOFT_KEYS ? record.softKeyCount : 0;
    std::vector<D_SOFTKEY> ofLine = copyOf(record.softKeys.data(), count);
    if (ofLine != m_lineSoftKeys || m_softKeysRefused) {
        m_lineSoftKeys = std::move(ofLine);
        const std::vector<D_SOFTKEY>& keys = m_lineSoftKeys.empty() ? m_ownSoftKeys : m_lineSoftKeys;
        m_softKeysRefused = m_pSoftkeyPanel->setSoftKeys(keys.data(), static_cast<int>(keys.size())) != 1;
        m_pSoftkeyPanel->repaint();
    }
    if (std::ranges::any_of(m_lineSoftKeys, offersToConfirm))
        setSoftKeyState(true, false, -1);
}

// --- Editing ---

void CSelectionPanel::discardEditedLine() {
    DisplayLock lock;
    if (m_editedLine)
        m_editedLine->line = NO_LINE;
}

void CSelectionPanel::applyEditing(const Record& record, int line, int slot) {
    if (!record || !isEditable(*record)) {
        if (m_editedLine)
            setEditMode(EDIT_OFF);
        m_editedLine.reset();
    } else if (!m_editedLine || m_editedLine->line != line || m_editedLine->record->lineMode != record->lineMode) {
        beginEditing(record, line, slot);
    } else {
        m_pEditLine->setGeometryRect(m_layout.listLine[slot]);
        updateEditing(record);
    }
}

void CSelectionPanel::beginEditing(const Record& record, int line, int slot) {
    const LineTemplate& description = lineTemplate(record->lineMode);
    setEditMode(EDIT_OFF);
    setEditMode(description.editMode, slot, CAppLine::LIST_ROW, description.editKeys);
    m_pEditLine->setLineData(*record, record->lineMode);
    setEditText(editedTextOf(*record), false);
    m_editedLine = {line, record, getEditText()};
}

void CSelectionPanel::updateEditing(const Record& record) {
    if (*record == *m_editedLine->record)
        return;
    m_editedLine->record = record;
    m_pEditLine->setLineData(*record, record->lineMode);
    const std::u16string text = editedTextOf(*record);
    if (getEditText() == m_editedLine->recordText && getEditText() != text)
        setEditText(text.c_str(), false);
    if (getEditText() == text)
        m_editedLine->recordText = text;
    m_pEditLine->setEditText(getEditText().c_str(), true);
}

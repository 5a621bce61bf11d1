#include "application/browser/view/fieldEditor.h"

#include <utility>

#include "application/uimgr/services/focusRequests.h"
#include "core/messages/applicationIds.h"

namespace {

int editTypeOf(Input::Characters characters) {
    switch (characters) {
        case Input::Characters::upper:
            return CPanel::EDIT_UPPER;
        case Input::Characters::digits:
            return CPanel::EDIT_DIGITS;
        case Input::Characters::capitalised:
            return CPanel::EDIT_CAPITALISED;
        default:
            return CPanel::EDIT_LOWER;
    }
}

int maxLengthOf(const Input& input) {
    constexpr int MAX_PASSWORD_LENGTH = 24;
    if (!input.isPassword)
        return input.maxLength > 0 ? input.maxLength : Input::MAX_LENGTH;
    return input.maxLength >= 1 && input.maxLength <= MAX_PASSWORD_LENGTH ? input.maxLength : MAX_PASSWORD_LENGTH;
}

}  // namespace

void FieldEditor::open(const Input& input, const std::u16string& text) {
    close();
    m_input = &input;
    m_text = text;
}

void FieldEditor::close() {
    hide();
    m_input = nullptr;
    m_text.clear();
}

void FieldEditor::show(CWebPanel& panel, int screenLine) {
    if (!m_input)
        return;
    m_text = text();
    m_panel = &panel;
    m_isPaused = false;
    requestTextMode(UIAPP_WEB, true);  // before the field is visible, or its first digit may be dialled
    panel.setEditModeForInput(editTypeOf(m_input->characters), screenLine, false, false);
    panel.setEditCursorPos(m_input->isPassword);
    panel.setEditLineAttribute(maxLengthOf(*m_input));
    panel.setEditText(m_text.c_str(), false);
    showConfirmKeys();
}

void FieldEditor::hide() {
    if (!m_panel)
        return;
    m_text = m_panel->getEditText();
    std::exchange(m_panel, nullptr)->setEditMode(CPanel::EDIT_OFF);
    requestTextMode(UIAPP_WEB, false);
}

void FieldEditor::setPaused(bool paused) {
    if (!m_panel || paused == m_isPaused)
        return;
    m_isPaused = paused;
    m_panel->pauseEditMode(paused);
    requestTextMode(UIAPP_WEB, !paused);
}

FieldEditor::KeyResult FieldEditor::handle(int key) {
    const int result = m_panel->handleEditKey(key);
    showConfirmKeys();
    return result == CPanel::EDIT_NO_ROOM       ? KeyResult::noRoom
           : result == CPanel::EDIT_NOT_HANDLED ? KeyResult::notHandled
                                                : KeyResult::handled;
}

int FieldEditor::pressSoftKey(int position) {
    const int action = m_panel->handleKey(position);
    showConfirmKeys();
    return action;
}

std::u16string FieldEditor::text() const {
    return m_panel ? m_panel->getEditText() : m_text;
}

void FieldEditor::showConfirmKeys() {
    m_panel->setSoftKeyState(true, false, -1);
}

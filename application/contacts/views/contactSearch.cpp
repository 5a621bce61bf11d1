#include "application/contacts/views/contactSearch.h"

#include "application/contacts/contactsMessages.h"
#include "application/uimgr/services/focusRequests.h"
#include "core/messages/applicationIds.h"
#include "manager/graphics/display/contactSearchMode.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/screen/scrollPanel.h"

void ContactSearch::start() {
    contactSearchMode.characterQueue = getTaskMsgQId(TASK_ADDRBK);
    onSearchResult(true);
    requestTextMode(UIAPP_CONTACTS, true);  // before the line is visible, or its first digit may be dialled
    showLine({});
}

void ContactSearch::stop() {
    if (!isOn())
        return;
    m_noMatchTimer.cancel();
    hideLine();
    m_panel.setPromptMLS(NO_TEXT_ID, ALIGN_LEFT, true);
    m_state = State::off;
    requestTextMode(UIAPP_CONTACTS, false);
}

std::u16string ContactSearch::text() const {
    return m_state == State::noMatchShown ? m_textWithoutMatch : m_panel.getEditText();
}

void ContactSearch::onSearchResult(bool found) {
    contactSearchMode.hasMatch = found;
    if (found)
        m_textWithoutMatch.clear();
}

bool ContactSearch::hasMatch() const {
    return contactSearchMode.hasMatch;
}

bool ContactSearch::showNoMatch() {
    if (text() == m_textWithoutMatch)
        return false;
    m_textWithoutMatch = text();
    hideLine();
    m_panel.setPromptMLS(TEXT_NO_MATCH_FOUND, ALIGN_LEFT, true);
    m_state = State::noMatchShown;
    m_noMatchTimer.start(1s, TASK_ADDRBK, NO_MATCH_NOTICE_OVER);
    return true;
}

void ContactSearch::showLineAgain() {
    if (m_state != State::noMatchShown)
        return;
    m_noMatchTimer.cancel();
    m_panel.setPromptMLS(NO_TEXT_ID, ALIGN_LEFT, true);
    showLine(m_textWithoutMatch);
}

void ContactSearch::showLine(const std::u16string& text) {
    constexpr int ABOVE_THE_ROWS = -1;
    contactSearchMode.isOn = true;
    m_panel.showSymbolLine(true);
    m_panel.setEditMode(CPanel::EDIT_FIXED_CAPITALISED, ABOVE_THE_ROWS, CAppLine::LIST_ROW,
                        CSoftkeyPanel::EDIT_SET_APPLICATION);
    m_panel.setEditText(text.c_str(), false);
    m_state = State::shown;
}

void ContactSearch::hideLine() {
    contactSearchMode.isOn = false;
    m_panel.setEditMode(CPanel::EDIT_OFF);
    m_panel.showSymbolLine(false);
}

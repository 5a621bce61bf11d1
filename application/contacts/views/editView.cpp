#include "application/contacts/views/editView.h"

#include <algorithm>

#include "application/contacts/book/contactBook.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/status/statusScreenContent.h"
#include "core/keys/keyCodes.h"
#include "core/messages/applicationIds.h"
#include "manager/graphics/screen/scrollPanel.h"

namespace {

// The name, then for each number a line for its digits and one for its type.
constexpr int NAME_LINE = 0, PRIMARY_LINE = 1, LINES = 7;
constexpr int LABEL_FIELD = 1, TYPE_ICON_FIELD = 3, VALUE_FIELD = 4;

constexpr bool isNumberLine(int line) {
    return line % 2 == 1;
}
constexpr bool isTypeLine(int line) {
    return line != NAME_LINE && !isNumberLine(line);
}
constexpr int numberOn(int line) {
    return (line - PRIMARY_LINE) / 2;
}

std::u16string labelOn(int line) {
    if (!isNumberLine(line))
        return ScreenText(line == NAME_LINE ? TEXT_NAME : TEXT_TYPE).inCurrentLanguage() + u':';
    return ScreenText(TEXT_NUMBER).inCurrentLanguage() + u' ' + static_cast<char16_t>(u'1' + numberOn(line)) + u':';
}

}  // namespace

void EditView::beginNew(const ContactRecord& given) {
    m_original.reset();
    m_draft = given.truncated();
    m_startedEmpty = given == ContactRecord();
    m_line = NAME_LINE;
}

void EditView::beginChange(const ContactRecord& contact) {
    beginNew(contact);
    m_original = contact;
}

void EditView::enter() {
    m_saveFailed = m_paused = false;
    m_panel.discardEditedLine();
    requestTextMode(UIAPP_CONTACTS, true);  // before the form is visible, or its first digit may be dialled
    show({.subTitle = m_startedEmpty ? TEXT_ADD_CONTACT : TEXT_EDIT_ENTRY, .lines = LINES, .selected = m_line});
    showChanges();
}

// Deletes the lines, so that the form of the next contact does not show a text of this one.
void EditView::leave() {
    m_panel.deleteAllLines(true);
    m_panel.setEditMode(CPanel::EDIT_OFF);
    requestTextMode(UIAPP_CONTACTS, false);
}

void EditView::setPaused(bool paused) {
    if (paused == m_paused)
        return;
    m_paused = paused;
    m_panel.pauseEditMode(paused);
    requestTextMode(UIAPP_CONTACTS, !paused);
}

// --- Lines ---

StatusLineRecord EditView::lineAt(int line) const {
    const bool medium = isMediumDisplay();
    StatusLineRecord record{.promptMLS = promptOn(line)};
    record.fields[LABEL_FIELD].setText(labelOn(line).c_str());
    if (line == NAME_LINE) {
        record.lineMode = medium ? LINE_EDIT_NAME_MEDIUM : LINE_EDIT_NAME;
        record.fields[VALUE_FIELD].setText(m_draft.name.c_str());
    } else if (const ContactNumber& number = m_draft.numbers.at(numberOn(line)); isNumberLine(line)) {
        record.lineMode = medium ? LINE_EDIT_NUMBER_MEDIUM : LINE_EDIT_NUMBER;
        record.fields[VALUE_FIELD].setText(number.digits.c_str());
    } else {
        record.lineMode = medium ? LINE_NUMBER_TYPE_MEDIUM : LINE_NUMBER_TYPE;
        record.fields[TYPE_ICON_FIELD].value = iconOf(number.type);
        record.fields[VALUE_FIELD].setText(ScreenText(textIdOf(number.type)).inCurrentLanguage().c_str());
    }
    const std::vector<D_SOFTKEY> keys = softKeysOn(line);
    std::ranges::copy(keys, record.softKeys.begin());
    record.softKeyCount = static_cast<int>(keys.size());
    return record;
}

int EditView::promptOn(int line) const {
    if (m_saveFailed)
        return PROMPT_FAILED_TRY_AGAIN;
    if (isTypeLine(line))
        return PROMPT_USE_TO_SELECT_NUMBER_TYPE;
    if (isNumberLine(line))
        return m_startedEmpty ? PROMPT_USE_DIALPAD_TO_ENTER_NUMBER : PROMPT_USE_DIALPAD_TO_EDIT_NUMBER;
    return m_startedEmpty ? PROMPT_USE_DIALPAD_TO_ENTER_NAME : PROMPT_USE_DIALPAD_TO_EDIT_NAME;
}

std::vector<D_SOFTKEY> EditView::softKeysOn(int line) const {
    std::vector<D_SOFTKEY> keys{{SOFTKEY_BACKSPACE}, {SOFTKEY_SAVE}, {SOFTKEY_CANCEL}};
    if (isTypeLine(line))
        return keys;
    const bool hasDigits = isNumberLine(line) && !m_draft.numbers[numberOn(line)].digits.empty();
    keys.push_back(line == NAME_LINE ? D_SOFTKEY{SOFTKEY_CLEAR} : softKey(SK_PRIMARY, hasDigits));
    keys.insert(keys.end(), {{SOFTKEY_SYMBOL}, {SOFTKEY_EDIT_TYPE}});
    return keys;
}

// --- Keys ---

KeyReaction EditView::handle(int key) {
    if (m_paused && isDialKey(key))
        return {};
    setPaused(false);
    m_saveFailed = false;
    const KeyReaction reaction = handleKey(key);
    if (reaction.then == KeyReaction::Then::stay && !m_panel.isSymbolOverlayShown()) {
        m_line = m_panel.getSelectedLine();
        storeTypedText();
        showChanges();
    }
    return reaction;
}

KeyReaction EditView::handleKey(int key) {
    if (keyClass(key) == KEY_CLASS_SOFT)
        return handleSoftKey(key);
    if (const int result = m_panel.handleEditKey(key); result != CPanel::EDIT_NOT_HANDLED)
        return result == CPanel::EDIT_NO_ROOM ? REFUSED : KeyReaction{};
    if (m_panel.isSymbolOverlayShown())
        return {};
    if (key == KEY_NavOk)
        return save();
    if (isTypeLine(m_line) && (key == KEY_NavLeft || key == KEY_NavRight))
        stepType(key == KEY_NavLeft ? -1 : 1);
    else if (keyClass(key) == KEY_CLASS_LINE)
        selectLineBeside(key);
    else
        scroll(key);
    return {};
}

KeyReaction EditView::handleSoftKey(int key) {
    const SoftKeyPress press = pressSoftKey(key);
    if (press.textId == SK_PRIMARY)
        makePrimary();
    switch (press.action) {
        case SOFTKEY_SAVE:
            return save();
        case SOFTKEY_CANCEL:
            return {KeyReaction::Then::goBack};
        case CPanel::EDIT_NO_ROOM:
            return REFUSED;
        default:
            return {};
    }
}

void EditView::storeTypedText() {
    if (m_line == NAME_LINE)
        m_draft.name = m_panel.getEditText();
    else if (isNumberLine(m_line))
        m_draft.numbers[numberOn(m_line)].digits = m_panel.getEditText();
}

void EditView::showChanges() {
    m_panel.invalidateScreen();
    m_panel.setSoftKeyState(m_draft.isComplete(), false, -1);
}

void EditView::stepType(int step) {
    NumberType& type = m_draft.numbers[numberOn(m_line)].type;
    type = numberTypeOf((static_cast<int>(type) + step + NUMBER_TYPES) % NUMBER_TYPES);
}

// The other numbers keep their order.
void EditView::makePrimary() {
    const auto chosen = m_draft.numbers.begin() + numberOn(m_line);
    std::rotate(m_draft.numbers.begin(), chosen, chosen + 1);
    m_panel.suspendPaint();
    m_panel.discardEditedLine();
    m_panel.invalidateScreen();
    m_panel.selectLine(PRIMARY_LINE, false);
    m_panel.resumePaint(true);
}

// If a restore has removed the original in the meantime, the draft is added as a new contact.
KeyReaction EditView::save() {
    if (!m_draft.isComplete())
        return REFUSED;
    const auto store = [this](Contacts& contacts) {
        const auto original = std::ranges::find(contacts, m_original);
        if (original != contacts.end())
            contacts.erase(original);
        contacts.push_back(m_draft);
    };
    m_saveFailed = !ContactBook::instance().changeContactsInUse(store);
    if (m_saveFailed)
        return REFUSED;
    m_choice.refresh();
    m_choice.index = m_choice.list->indexOf(m_draft).value_or(0);
    return {KeyReaction::Then::goBack};
}

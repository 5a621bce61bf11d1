#include "application/contacts/views/listView.h"

#include "application/contacts/book/contactBook.h"
#include "core/keys/keyCodes.h"
#include "manager/graphics/screen/scrollPanel.h"

using enum KeyReaction::Then;

void ListView::enter() {
    const ContactBook& book = ContactBook::instance();
    const bool isEmpty = m_choice.list->size() == 0;
    show({.subTitle = book.usesUsb() ? TEXT_USB_CONTACTS : TEXT_ALL_CONTACTS,
          .prompt = isEmpty && book.mayBeChanged() ? PROMPT_PRESS_NEW_TO_ADD_ENTRY : NO_TEXT_ID,
          .softKeys = softKeys(),
          .lines = m_choice.list->size(),
          .selected = m_choice.index});
    if (!isEmpty)
        m_search.start();
}

std::vector<D_SOFTKEY> ListView::softKeys() const {
    const bool mayChange = ContactBook::instance().mayBeChanged();
    if (m_choice.list->size() == 0)
        return {softKey(SK_NEW, mayChange)};
    std::vector<D_SOFTKEY> keys{softKey(SK_CALL), {.nType = SOFTKEY_BACKSPACE}, softKey(SK_DETAILS)};
    if (mayChange)
        keys.insert(keys.end(), {softKey(SK_NEW, !m_choice.list->isFull()), softKey(SK_DELETE), softKey(SK_EDIT)});
    return keys;
}

StatusLineRecord ListView::lineAt(int line) const {
    StatusLineRecord record{.refresh = false, .lineMode = isMediumDisplay() ? LINE_CONTACT_MEDIUM : LINE_CONTACT};
    if (line >= m_choice.list->size())
        return record;
    const ContactRecord& contact = m_choice.list->all()[line];
    record.fields[0].setText(contact.name.c_str());
    record.fields[1].setText(contact.firstNumber().digits.c_str());
    record.fields[2].value = iconOf(contact.firstNumber().type);
    return record;
}

KeyReaction ListView::handle(int key) {
    const KeyReaction reaction = handleKey(key);
    m_choice.index = m_panel.getSelectedLine();
    return reaction;
}

KeyReaction ListView::handleKey(int key) {
    if (isDialKey(key) || key == KEY_NavLeft || key == KEY_NavRight)
        return type(key);
    if (keyClass(key) == KEY_CLASS_SOFT)
        return handleSoftKey(key);
    if (key == KEY_NavOk || (keyClass(key) == KEY_CLASS_LINE && selectLineBeside(key)))
        return call();
    scroll(key);
    return {};
}

KeyReaction ListView::handleSoftKey(int key) {
    m_search.showLineAgain();
    const SoftKeyPress press = pressSoftKey(key);
    if (press.action == SOFTKEY_BACKSPACE)
        search();
    switch (press.textId) {
        case SK_CALL:
            return call();
        case SK_DETAILS:
            return {showDetails};
        case SK_NEW:
            return {addContact};
        case SK_DELETE:
            return {askToDelete};
        case SK_EDIT:
            return {edit};
        default:
            return {};
    }
}

KeyReaction ListView::type(int key) {
    if (!m_search.isOn())
        return {};
    if (m_panel.handleEditKey(key) == CPanel::EDIT_DONE) {
        search();
        return {};
    }
    return !m_search.hasMatch() && m_search.showNoMatch() ? KeyReaction{} : REFUSED;
}

void ListView::search() {
    const std::optional<int> found = m_choice.list->findName(m_search.text());
    m_search.onSearchResult(found.has_value());
    if (found)
        m_panel.selectLine(*found, true);
}

void ListView::onCharacterCommitted() {
    if (m_search.isOn() && !m_search.hasMatch())
        m_search.showNoMatch();
}

// Stops the search, so that the dial pad works in the call.
KeyReaction ListView::call() {
    m_choice.index = m_panel.getSelectedLine();
    if (!m_choice.isValid())
        return {};
    m_search.stop();
    return {.then = dial, .number = m_choice.contact().firstNumber().digits};
}

void ListView::onHookChanged(bool offHook) {
    if (offHook)
        m_search.stop();
    else if (!m_search.isOn() && m_choice.isValid())
        m_search.start();
}

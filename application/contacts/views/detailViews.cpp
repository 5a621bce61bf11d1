#include "application/contacts/views/detailViews.h"

#include <algorithm>

#include "application/contacts/book/contactBook.h"
#include "application/contacts/book/favorites.h"
#include "core/keys/keyCodes.h"
#include "manager/data/backupFlags.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/screen/scrollPanel.h"

using enum KeyReaction::Then;

StatusLineRecord OneContactView::lineAt(int line) const {
    StatusLineRecord record{.lineMode = line == NAME_LINE ? LINE_CONTACT_NAME : LINE_CONTACT_NUMBER};
    if (!m_choice.isValid())
        return record;
    if (line == NAME_LINE) {
        record.fields[0].setText(m_choice.contact().name.c_str());
        return record;
    }
    const ContactNumber& number = m_choice.contact().numbers.at(line - FIRST_NUMBER_LINE);
    record.fields[0].setText(number.digits.c_str());
    record.fields[1].value = number.digits.empty() ? ICON_NONE : iconOf(number.type);
    return record;
}

// --- Details ---

void DetailView::enter() {
    show({SK_DETAILS, PROMPT_PRESS_BACK_TO_RETURN_TO_CONTACTS_LIST, softKeysOn(FIRST_NUMBER_LINE), LINES,
          FIRST_NUMBER_LINE});
}

const std::u16string& DetailView::numberOn(int line) const {
    return m_choice.contact().numbers.at(std::max(0, line - FIRST_NUMBER_LINE)).digits;
}

std::vector<D_SOFTKEY> DetailView::softKeysOn(int line) const {
    const bool mayChange = ContactBook::instance().mayBeChanged();
    return {softKey(SK_CALL, !numberOn(line).empty()), softKey(SK_EDIT, mayChange), softKey(SK_DELETE, mayChange),
            softKey(SK_BACK)};
}

KeyReaction DetailView::handle(int key) {
    if (keyClass(key) == KEY_CLASS_SOFT)
        return handleSoftKey(key);
    if (key == KEY_NavOk)
        return numberOn(m_panel.getSelectedLine()).empty() ? REFUSED : call();
    const bool isChosen = keyClass(key) == KEY_CLASS_LINE && selectLineBeside(key);
    scroll(key);
    setSoftKeys(softKeysOn(m_panel.getSelectedLine()));
    return isChosen ? call() : KeyReaction{};
}

KeyReaction DetailView::handleSoftKey(int key) {
    switch (pressSoftKey(key).textId) {
        case SK_CALL:
            return call();
        case SK_EDIT:
            return {edit};
        case SK_DELETE:
            return {askToDelete};
        case SK_BACK:
            return {showList};
        default:
            return {};
    }
}

KeyReaction DetailView::call() const {
    const std::u16string& number = numberOn(m_panel.getSelectedLine());
    return {.then = number.empty() ? stay : dial, .number = number};
}

// --- Deletion ---

void DeleteView::enter() {
    show({TEXT_DELETE_ENTRY,
          PROMPT_PRESS_DELETE_AGAIN_TO_CONFIRM,
          {softKey(SK_DELETE), {}, softKey(SK_CANCEL)},
          LINES,
          NAME_LINE});
}

KeyReaction DeleteView::handle(int key) {
    const int pressed = keyClass(key) == KEY_CLASS_SOFT ? pressSoftKey(key).textId : NO_TEXT_ID;
    if (key == KEY_NavOk || pressed == SK_DELETE)
        return deleteEntry();
    scroll(key);
    return {pressed == SK_CANCEL ? showList : stay};
}

// If there are two equal contacts, deletes only one of them, and keeps the favourites.
KeyReaction DeleteView::deleteEntry() {
    ContactBook& book = ContactBook::instance();
    const ContactRecord contact = m_choice.contact();
    const auto remove = [&](Contacts& contacts) {
        if (const auto found = std::ranges::find(contacts, contact); found != contacts.end())
            contacts.erase(found);
    };
    if (!book.changeContactsInUse(remove)) {
        m_panel.setPromptMLS(PROMPT_FAILED_TRY_AGAIN, ALIGN_LEFT, true);
        return REFUSED;
    }
    if (!book.phoneContacts()->indexOf(contact) && removeFavoritesOf(contact))
        requestBackup();  // the backup that changeContactsInUse has requested may already have been made
    return {showList};
}

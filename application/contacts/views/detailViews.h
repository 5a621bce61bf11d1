// Two views that show one contact with all its numbers: one to call a number, and one to confirm that the contact is to
// be deleted.
#pragma once

#include "application/contacts/views/contactsView.h"

class OneContactView : public ContactsView {
protected:
    using ContactsView::ContactsView;

    static constexpr int NAME_LINE = 0, FIRST_NUMBER_LINE = 1, LINES = 4;

private:
    StatusLineRecord lineAt(int line) const override;
};

class DetailView : public OneContactView {
public:
    explicit DetailView(ContactChoice& choice) : OneContactView(ViewId::details, choice) {}

    void enter() override;
    KeyReaction handle(int key) override;

private:
    const std::u16string& numberOn(int line) const;  // the line of the name has the first number
    std::vector<D_SOFTKEY> softKeysOn(int line) const;
    KeyReaction handleSoftKey(int key);
    KeyReaction call() const;
};

class DeleteView : public OneContactView {
public:
    explicit DeleteView(ContactChoice& choice) : OneContactView(ViewId::deletion, choice) {}

    void enter() override;
    KeyReaction handle(int key) override;

private:
    KeyReaction deleteEntry();  // REFUSED if the contact cannot be deleted; the view then stays
};

// The form for a contact: its name and three numbers, each with its type.
#pragma once

#include "application/contacts/views/contactsView.h"

class EditView : public ContactsView {
public:
    explicit EditView(ContactChoice& choice) : ContactsView(ViewId::editor, choice) {}

    // Call one of these before enter(). Otherwise the form still has what the user typed before leaving it.
    void beginNew(const ContactRecord& given = {});  // for a new contact; `given` is the initial content of the form
    void beginChange(const ContactRecord& contact);

    void enter() override;
    void leave() override;
    KeyReaction handle(int key) override;
    void onHookChanged(bool offHook) override { setPaused(offHook); }

    // While the form is paused, the dial pad dials instead of typing. Any other key ends the pause.
    void setPaused(bool paused);
    bool isPaused() const { return m_paused; }

private:
    StatusLineRecord lineAt(int line) const override;
    int promptOn(int line) const;
    std::vector<D_SOFTKEY> softKeysOn(int line) const;

    KeyReaction handleKey(int key);
    KeyReaction handleSoftKey(int key);
    void storeTypedText();
    void showChanges();
    void stepType(int step);
    void makePrimary();  // moves the selected number to the first position
    KeyReaction save();

    std::optional<ContactRecord> m_original;  // the contact before the change; std::nullopt for a new contact
    ContactRecord m_draft;                    // the current content of the form
    bool m_startedEmpty = false;              // the form was opened for a new contact, without any text
    bool m_paused = false;
    bool m_saveFailed = false;
    int m_line = 0;
};

// The form in which the user types a contact: its name and three numbers, each with its type.
#pragma once

#include "application/contacts/views/contactsView.h"

class EditView : public ContactsView {
public:
    explicit EditView(ContactChoice& choice) : ContactsView(ViewId::editor, choice) {}

    // Call one of these before enter(). Without that, the form still has what the user has typed before leaving it.
    void beginNew(const ContactRecord& given = {});  // for a new contact, with these texts in the form
    void beginChange(const ContactRecord& contact);

    void enter() override;
    void leave() override;
    KeyReaction handle(int key) override;
    void onHookChanged(bool offHook) override { setPaused(offHook); }

    // While the form is paused, the dial pad dials and does not type. Any other key ends the pause.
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
    void makePrimary();  // the selected number becomes the first one
    KeyReaction save();

    std::optional<ContactRecord> m_original;  // the contact before the change; none for a new contact
    ContactRecord m_draft;                    // as it is in the form
    bool m_beganEmpty = false;                // a new contact without any given text
    bool m_paused = false;
    bool m_saveFailed = false;
    int m_line = 0;
};

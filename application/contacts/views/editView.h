// The form for a contact: its name, and three numbers each with its type.
#pragma once

#include "application/contacts/views/contactsView.h"

class EditView : public ContactsView {
public:
    explicit EditView(ContactChoice& choice) : ContactsView(ViewId::editor, choice) {}

    // Before it is entered. Without either it goes on where it was left.
    void beginNew(const ContactRecord& given = {});
    void beginChange(const ContactRecord& contact);

    void enter() override;
    void leave() override;
    KeyReaction take(int key) override;
    void takeHook(bool offHook) override { setPaused(offHook); }

    // While paused the dial pad is the phone's. Any other key ends that.
    void setPaused(bool paused);
    bool isPaused() const { return m_paused; }

private:
    StatusLineRecord lineAt(int line) const override;
    int promptOn(int line) const;
    std::vector<D_SOFTKEY> softKeysOn(int line) const;

    KeyReaction takeKey(int key);
    KeyReaction takeSoftKey(int key);
    void takeTypedText();
    void showChanges();
    void stepType(int step);
    void makePrimary();
    KeyReaction save();

    std::optional<ContactRecord> m_original;  // none for a new one
    ContactRecord m_draft;
    bool m_beganEmpty = false;
    bool m_paused = false;
    bool m_saveFailed = false;
    int m_line = 0;
};

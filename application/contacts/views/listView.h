// The view of all contacts, in which the user can search for a name.
#pragma once

#include "application/contacts/views/contactSearch.h"
#include "application/contacts/views/contactsView.h"

class ListView : public ContactsView {
public:
    explicit ListView(ContactChoice& choice) : ContactsView(ViewId::list, choice) {}

    void enter() override;
    void leave() override { m_search.end(); }
    KeyReaction take(int key) override;
    void takeHook(bool offHook) override;

    void takeCommittedCharacter();  // at CHARACTER_COMMITTED: another tap would type another character
    void endNoMatchNotice() { m_search.showLineAgain(); }  // at NO_MATCH_NOTICE_OVER

private:
    StatusLineRecord lineAt(int line) const override;
    std::vector<D_SOFTKEY> softKeys() const;

    KeyReaction takeKey(int key);
    KeyReaction takeSoftKey(int key);
    KeyReaction type(int key);
    void search();
    KeyReaction call();

    ContactSearch m_search{m_panel};
};

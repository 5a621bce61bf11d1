// The list of all contacts, in which the user can search for a name.
#pragma once

#include "application/contacts/views/contactSearch.h"
#include "application/contacts/views/contactsView.h"

class ListView : public ContactsView {
public:
    explicit ListView(ContactChoice& choice) : ContactsView(ViewId::list, choice) {}

    void enter() override;
    void leave() override { m_search.stop(); }
    KeyReaction handle(int key) override;
    // Off hook, the search stops, so that the dial pad works in the call. On hook, it starts again.
    void onHookChanged(bool offHook) override;

    // Call for CHARACTER_COMMITTED, when another tap can no longer change the last character. Shows "No match found" if
    // no name begins with the text.
    void onCharacterCommitted();
    void endNoMatchNotice() { m_search.showLineAgain(); }  // call for NO_MATCH_NOTICE_OVER

private:
    StatusLineRecord lineAt(int line) const override;
    std::vector<D_SOFTKEY> softKeys() const;

    KeyReaction handleKey(int key);
    KeyReaction handleSoftKey(int key);
    KeyReaction type(int key);
    void search();
    KeyReaction call();

    ContactSearch m_search{m_panel};
};

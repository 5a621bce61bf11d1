// What the four views of the contacts have in common: a panel, the contact at hand, and how a key is answered.
#pragma once

#include <optional>
#include <vector>

#include "application/contacts/book/contactList.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"

class CScrollPanel;

enum class ViewId { list, details, deletion, editor };

// The list as the views show it, and the contact that the user has chosen in it.
struct ContactChoice {
    ContactListPointer list = std::make_shared<const ContactList>();
    int index = 0;

    bool isValid() const { return index < list->size(); }
    const ContactRecord& contact() const { return list->all()[index]; }

    // Takes over the present list. False when the chosen contact is not in it: the choice is then the line it had.
    bool refresh();
};

// What follows from a key.
struct KeyReaction {
    enum class Sound { click, error };
    enum class Then { stay, showList, showDetails, askToDelete, edit, addContact, goBack, dial };

    Then then = Then::stay;
    Sound sound = Sound::click;
    std::u16string number;  // to dial
};
inline const KeyReaction REFUSED{.sound = KeyReaction::Sound::error};

int iconOf(NumberType type);
int textIdOf(NumberType type);

class ContactsView : private CInterfaceScrollPanel {
public:
    ContactsView(ViewId id, ContactChoice& choice);
    virtual ~ContactsView();
    ContactsView(const ContactsView&) = delete;
    ContactsView& operator=(const ContactsView&) = delete;

    virtual void enter() = 0;
    virtual void leave() {}
    virtual KeyReaction take(int key) = 0;
    virtual void takeHook(bool /*offHook*/) {}
    void showAgentTitle();  // in a call centre

protected:
    struct Page {
        int subTitle;
        int prompt = NO_TEXT_ID;
        std::vector<D_SOFTKEY> softKeys;
        int lines = 0;
        int selected = 0;
    };
    void show(const Page& page);
    void setSoftKeys(const std::vector<D_SOFTKEY>& keys);
    static D_SOFTKEY softKey(int textId, bool shown = true);

    virtual StatusLineRecord lineAt(int line) const = 0;
    bool isMediumDisplay() const;

    struct SoftKeyPress {
        int action;  // a SoftKeyType
        int textId;  // of one of the view's own; else NO_TEXT_ID
    };
    SoftKeyPress pressSoftKey(int key);
    bool scroll(int key);                // false: it is no key for that
    bool selectLineBeside(int lineKey);  // false: there is none

    ContactChoice& m_choice;
    CScrollPanel& m_panel;

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) final;

    const ViewId m_id;
};

// What the four views of the contacts have in common: a panel, the chosen contact, and what a key can lead to.
#pragma once

#include <optional>
#include <vector>

#include "application/contacts/book/contactList.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"

class CScrollPanel;

enum class ViewId { list, details, deletion, editor };

// The list that the views show, and the contact that the user has chosen in it. All views share one.
struct ContactChoice {
    ContactListPointer list = std::make_shared<const ContactList>();
    int index = 0;

    bool isValid() const { return index < list->size(); }
    const ContactRecord& contact() const { return list->all()[index]; }

    // Replaces the list by the one that is in use now. False: the chosen contact is not in it. Then the contact in the
    // same line is chosen instead, or the contact at the end of a shorter list, or none if the list is empty.
    bool refresh();
};

// What a view wants to happen after a key.
struct KeyReaction {
    enum class Sound { click, error };
    enum class Then {
        stay,  // in this view
        showList,
        showDetails,
        askToDelete,
        edit,        // the chosen contact
        addContact,  // opens the form for a new one
        goBack,      // from the form to the view before it
        dial,
    };

    Then then = Then::stay;
    Sound sound = Sound::click;
    std::u16string number;  // to dial
};
inline const KeyReaction REFUSED{.sound = KeyReaction::Sound::error};

int iconOf(NumberType type);    // the id of its icon
int textIdOf(NumberType type);  // of its name, such as "Mobile"

class ContactsView : private CInterfaceScrollPanel {
public:
    ContactsView(ViewId id, ContactChoice& choice);
    virtual ~ContactsView();
    ContactsView(const ContactsView&) = delete;
    ContactsView& operator=(const ContactsView&) = delete;

    virtual void enter() = 0;                 // shows the view, and begins what belongs to it, such as typing
    virtual void leave() {}                   // ends that; call it before another view or application is shown
    virtual KeyReaction handle(int key) = 0;  // handles a key, and returns what the application must do next
    // Tells whether the dial pad is for a call, and not for typing. Call it with true when the phone goes off hook or a
    // call takes the dial pad, and with false when the phone goes on hook.
    virtual void onHookChanged(bool /*offHook*/) {}
    // Call it when the agent's work state changes. In a call centre, all views but the list show it as their title.
    void showAgentTitle();

protected:
    struct Page {
        int subTitle;             // a text id
        int prompt = NO_TEXT_ID;  // a text id
        std::vector<D_SOFTKEY> softKeys;
        int lines = 0;     // how many there are
        int selected = 0;  // the highlighted line, from 0
    };
    void show(const Page& page);
    void setSoftKeys(const std::vector<D_SOFTKEY>& keys);
    static D_SOFTKEY softKey(int textId, bool shown = true);  // not shown: the place of the key stays empty

    virtual StatusLineRecord lineAt(int line) const = 0;  // returns what a line shows; lines count from 0
    bool isMediumDisplay() const;                         // the phone has the display of medium size

    struct SoftKeyPress {
        int action;  // a SoftKeyType, or CPanel::EDIT_NO_ROOM if the text had no room for a symbol
        int textId;  // the text of the view's own key, or NO_TEXT_ID
    };
    // Returns what the key means. If it is a key for typing, such as "Bksp", the panel has already carried it out.
    SoftKeyPress pressSoftKey(int key);
    bool scroll(int key);                // false: it is no key for scrolling
    bool selectLineBeside(int lineKey);  // false: there is no line beside that key

    ContactChoice& m_choice;
    CScrollPanel& m_panel;

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) final;

    const ViewId m_id;
};

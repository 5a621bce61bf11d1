// The common part of the four views of the contacts: a panel, the selected contact, and the possible results of a key.
#pragma once

#include <optional>
#include <vector>

#include "application/contacts/book/contactList.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"

class CScrollPanel;

enum class ViewId { list, details, deletion, editor };

// The list that the views show, and the selected contact. All views share one.
struct ContactChoice {
    ContactListPointer list = std::make_shared<const ContactList>();
    int index = 0;

    bool isValid() const { return index < list->size(); }
    const ContactRecord& contact() const { return list->all()[index]; }

    // Replaces the list with the one that is in use now. Returns false if the selected contact is not in it. Then the
    // contact in the same line is selected instead, or the last contact if the list is now too short, or none if it is
    // empty.
    bool refresh();
};

// What the application must do after a view has handled a key.
struct KeyReaction {
    enum class Sound { click, error };
    enum class Then {
        stay,  // in this view
        showList,
        showDetails,
        askToDelete,
        edit,        // the selected contact
        addContact,  // opens the form for a new one
        goBack,      // from the form to the previous view
        dial,
    };

    Then then = Then::stay;
    Sound sound = Sound::click;
    std::u16string number;  // to dial
};
inline const KeyReaction REFUSED{.sound = KeyReaction::Sound::error};

int iconOf(NumberType type);    // returns the id of its icon
int textIdOf(NumberType type);  // returns the id of its name, such as "Mobile"

class ContactsView : private CInterfaceScrollPanel {
public:
    ContactsView(ViewId id, ContactChoice& choice);
    virtual ~ContactsView();
    ContactsView(const ContactsView&) = delete;
    ContactsView& operator=(const ContactsView&) = delete;

    virtual void enter() = 0;  // shows the view, and starts what belongs to it, such as text entry
    virtual void leave() {}    // stops that; call before another view or application is shown
    virtual KeyReaction handle(int key) = 0;
    // Call with true when the phone goes off hook or a call needs the dial pad, and with false when the phone goes on
    // hook. Off hook, the dial pad is for the call, and not for text entry.
    virtual void onHookChanged(bool /*offHook*/) {}
    // Call when the agent's work state changes. In a call centre, all views but the list show it as their title.
    void showAgentTitle();

protected:
    struct Page {
        int subTitle;             // a text id
        int prompt = NO_TEXT_ID;  // a text id
        std::vector<D_SOFTKEY> softKeys;
        int lines = 0;
        int selected = 0;  // the highlighted line, from 0
    };
    void show(const Page& page);
    void setSoftKeys(const std::vector<D_SOFTKEY>& keys);
    static D_SOFTKEY softKey(int textId, bool shown = true);  // if not shown, its position stays empty

    virtual StatusLineRecord lineAt(int line) const = 0;  // lines count from 0
    bool isMediumDisplay() const;

    struct SoftKeyPress {
        int action;  // a SoftKeyType, or CPanel::EDIT_NO_ROOM if there was no room for a symbol
        int textId;  // the text of the view's own key, or NO_TEXT_ID
    };
    // Returns the action of the key. The panel has already handled keys for text entry, such as "Bksp".
    SoftKeyPress pressSoftKey(int key);
    bool scroll(int key);                // returns false if it is not a key for scrolling
    bool selectLineBeside(int lineKey);  // returns false if there is no line beside that key

    ContactChoice& m_choice;
    CScrollPanel& m_panel;

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) final;

    const ViewId m_id;
};

// The contacts application: handles the messages of the task "tAddrBk", and selects the view that the user sees.
#pragma once

#include "application/contacts/usb/usbDialogs.h"
#include "application/contacts/views/detailViews.h"
#include "application/contacts/views/editView.h"
#include "application/contacts/views/listView.h"
#include "core/messages/to/application.h"
#include "core/messages/to/contacts.h"

class ContactsApp {
public:
    bool handle(const TaskMessage& message);  // returns false if the message is unknown

private:
    bool handleUiMessage(const TaskMessage& message);
    bool handleViewMessage(const TaskMessage& message);
    bool handleTaskMessage(const TaskMessage& message);

    void handleKey(const KeyMsg& key);
    // If the contacts have the focus, resumes paused text entry, or returns to the list. Otherwise the UI manager gives
    // them the focus.
    void handleContactsKey();
    void markOpenedByPhone();
    void execute(const KeyReaction& reaction);
    void call(const std::u16string& number);
    void onFocusChanged(const FocusSetMsg& focus);
    void handleAddContact(const AddContactMsg& request);
    // Deletes the previous user's favourites and contacts. Contacts that users may not change are for all users, and
    // are kept.
    void onNewUser();
    void onListChanged();   // shows the changed contacts, but leaves the editor alone
    void onDriveRemoved();  // closes the contacts if they are those of the USB drive

    ContactsView& view();
    // Shows the view now, or when the application gets the focus. If the selected contact no longer exists, shows the
    // list instead of any view but the editor.
    void open(ViewId id);
    void startOver();  // selects the first contact, and opens the list

    ContactChoice m_choice;
    ListView m_list{m_choice};
    DetailView m_details{m_choice};
    DeleteView m_deletion{m_choice};
    EditView m_editor{m_choice};
    UsbDialogs m_usbDialogs;

    ViewId m_view = ViewId::list;  // kept while another application has the focus, since the user may return
    ViewId m_afterEditing = ViewId::list;
    bool m_wasOpenedByPhone = true;  // by the phone screen, which gets the focus back when the user calls a contact
    bool m_beginsWithList = false;   // shows the list instead of the last view when it next gets the focus
    bool m_hasFocus = false;
    bool m_willGetFocusBack = false;  // another application has the focus only temporarily
};

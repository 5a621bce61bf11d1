// The contacts application: handles the messages of the task "tAddrBk", and decides which view the user sees.
#pragma once

#include "application/contacts/usb/usbDialogs.h"
#include "application/contacts/views/detailViews.h"
#include "application/contacts/views/editView.h"
#include "application/contacts/views/listView.h"
#include "core/messages/to/application.h"
#include "core/messages/to/contacts.h"

class ContactsApp {
public:
    bool handle(const TaskMessage& message);  // false: the message is unknown

private:
    bool handleUiMessage(const TaskMessage& message);
    bool handleViewMessage(const TaskMessage& message);
    bool handleTaskMessage(const TaskMessage& message);

    void handleKey(const KeyMsg& key);
    // If the contacts show, resumes paused typing, or else returns to the list. To show them is the UI manager's work.
    void handleContactsKey();
    void markOpenedByPhone();
    void follow(const KeyReaction& reaction);
    void call(const std::u16string& number);
    void onFocusChanged(const FocusSetMsg& focus);
    void addForOthers(const AddContactMsg& request);
    void onNewUser();       // deletes the former user's favourites and contacts, but not the site's contacts
    void onListChanged();   // shows the changed contacts, but leaves the editor alone
    void onDriveRemoved();  // closes the contacts if they are those of the USB drive

    ContactsView& view();
    // Shows the view at once, or as soon as the application has the focus. If the chosen contact is gone, the list
    // takes the place of every view but the editor.
    void open(ViewId id);
    void startOver();  // chooses the first contact, and opens the list

    ContactChoice m_choice;
    ListView m_list{m_choice};
    DetailView m_details{m_choice};
    DeleteView m_deletion{m_choice};
    EditView m_editor{m_choice};
    UsbDialogs m_usbDialogs;

    ViewId m_view = ViewId::list;  // stays while another application has the focus: the user may come back
    ViewId m_afterEditing = ViewId::list;
    bool m_wasOpenedByPhone = true;  // by the phone screen, which returns when the user calls a contact
    bool m_beginsWithList = false;   // shows the list, and not the last view, when it next gets the focus
    bool m_hasFocus = false;
    bool m_willGetFocusBack = false;  // another application has the focus only for a while
};

// The contacts application: takes the messages of "tAddrBk", and leads from view to view.
#pragma once

#include "application/contacts/usb/usbDialogs.h"
#include "application/contacts/views/detailViews.h"
#include "application/contacts/views/editView.h"
#include "application/contacts/views/listView.h"
#include "core/messages/to/application.h"
#include "core/messages/to/contacts.h"

class ContactsApp {
public:
    bool take(const TaskMessage& message);  // false: no such message is known

private:
    enum class Opening { byPhone, byKey, toAdd };

    bool takeFromUiManager(const TaskMessage& message);
    bool takeFromViews(const TaskMessage& message);
    bool takeFromNeighbours(const TaskMessage& message);

    void takeKey(const KeyMsg& key);
    void takeContactsKey();
    void openFromPhone();
    void follow(const KeyReaction& reaction);
    void call(const std::u16string& number);
    void takeFocus(const FocusSetMsg& focus);
    void addForOthers(const AddContactMsg& request);
    void takeNewUser();
    void takeChangedList();
    void leaveTemporaryList();

    ContactsView& view();
    void open(ViewId id);  // it shows at once, or when the focus comes
    void startOver();

    ContactChoice m_choice;
    ListView m_list{m_choice};
    DetailView m_details{m_choice};
    DeleteView m_deletion{m_choice};
    EditView m_editor{m_choice};
    UsbDialogs m_usbDialogs;

    ViewId m_view = ViewId::list;  // also while hidden: the user may come back to it
    ViewId m_afterEditing = ViewId::list;
    Opening m_opening = Opening::byPhone;
    bool m_beginsAnew = false;  // when it gets the screen
    bool m_hasFocus = false;
    bool m_hasLentFocus = false;
};

#include "application/contacts/contactsApp.h"

#include "application/53xx/phone/callMgr.h"
#include "application/contacts/addrBk.h"
#include "application/contacts/book/contactBook.h"
#include "application/contacts/book/favorites.h"
#include "application/contacts/contactsMessages.h"
#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/focusRequests.h"
#include "core/keys/keyCodes.h"
#include "core/messages/applicationIds.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/phone.h"
#include "core/messages/to/usbContacts.h"
#include "manager/data/backupFlags.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "platform/tables/rowFor.h"

namespace {

void pairCallAppearance(const PairCallerMsg& request) {
    constexpr int NO_CONTACT = -1;
    const ContactListPointer list = ContactBook::instance().contactsInUse();
    const auto found = list->findNumber(request.number, request.pairingTag);
    CCallMgr::SetCAContactName(request.button, found ? list->all()[*found].name : u"", found.value_or(NO_CONTACT));
}

}  // namespace

bool ContactsApp::handle(const TaskMessage& message) {
    if (message.is(USB_DRIVE_REMOVED))
        onDriveRemoved();
    return handleUiMessage(message) || handleViewMessage(message) || handleTaskMessage(message) ||
           m_usbDialogs.handle(message);
}

bool ContactsApp::handleUiMessage(const TaskMessage& message) {
    if (const auto key = message.get(message.is(KEY_STROKE) ? KEY_STROKE : KEY_PRESSED)) {
        handleKey(*key);
    } else if (const auto focus = message.get(FOCUS_SET)) {
        onFocusChanged(*focus);
    } else if (message.is(WENT_OFF_HOOK) || message.is(WENT_ON_HOOK) || message.is(TEXT_MODE_WITHDRAWN)) {
        if (m_hasFocus)
            view().onHookChanged(!message.is(WENT_ON_HOOK));
        if (message.is(TEXT_MODE_WITHDRAWN))
            acknowledgeTextMode();
    } else if (message.is(NEW_USER_LOGGED_IN)) {
        onNewUser();
    } else if (message.is(OLD_USER_LOGGED_IN)) {
        if (!is_backup_url_http())  // with a backup server this is done after the restore
            CAddrBk::importUSBContacts();
        if (!m_hasFocus && !m_willGetFocusBack)  // the phone may just have registered again while the user was typing
            startOver();
    } else if (message.is(REGISTERED_WITHOUT_USER) || message.is(USER_LOGGED_OFF)) {
        startOver();
    } else {
        return message.is(KEY_RELEASED) || message.is(TOUCH_PRESSED) || message.is(TOUCH_RELEASED) ||
               message.is(TEXT_MODE_REPLY);
    }
    return true;
}

bool ContactsApp::handleViewMessage(const TaskMessage& message) {
    if (message.is(CHARACTER_COMMITTED))
        m_list.onCharacterCommitted();
    else if (message.is(NO_MATCH_NOTICE_OVER))
        m_list.endNoMatchNotice();
    else if (message.is(CONTACTS_CHANGED))
        onListChanged();
    else
        return false;
    return true;
}

bool ContactsApp::handleTaskMessage(const TaskMessage& message) {
    if (const auto caller = message.get(PAIR_CALLER))
        pairCallAppearance(*caller);
    else if (const auto contact = message.get(ADD_CONTACT))
        handleAddContact(*contact);
    else if (message.is(CONTACTS_OPENED_BY_PHONE))
        markOpenedByPhone();
    else if (message.is(LANGUAGE_CHANGED))
        ContactBook::instance().sortAgain();
    else if (message.is(AGENT_STATE_CHANGED))
        view().showAgentTitle();
    else
        return false;
    return true;
}

// --- Keys ---

void ContactsApp::handleKey(const KeyMsg& key) {
    if (key.keyCode == KEY_Mute || key.keyCode == KEY_VolUp || key.keyCode == KEY_VolDn)
        return;
    KeyReaction reaction;
    if (key.keyCode == KEY_Contacts)
        handleContactsKey();
    else if (m_hasFocus)
        reaction = view().handle(key.keyCode);
    if (!key.isSilent)
        tAlert_send(reaction.sound == KeyReaction::Sound::error ? ALERT_ERROR_TONE : ALERT_CLICK);
    execute(reaction);
}

void ContactsApp::handleContactsKey() {
    m_wasOpenedByPhone = false;
    if (!m_hasFocus)
        return;  // the UI manager gives the focus to the application whose key was pressed
    if (m_view == ViewId::editor && m_editor.isPaused())
        m_editor.setPaused(false);
    else
        startOver();
}

void ContactsApp::markOpenedByPhone() {
    m_wasOpenedByPhone = true;
    m_beginsWithList = true;
}

void ContactsApp::execute(const KeyReaction& reaction) {
    using enum KeyReaction::Then;
    switch (reaction.then) {
        case stay:
            return;
        case showList:
            return open(ViewId::list);
        case showDetails:
            return open(ViewId::details);
        case askToDelete:
            return open(ViewId::deletion);
        case edit:
        case addContact:
            if (reaction.then == edit)
                m_editor.beginChange(m_choice.contact());
            else
                m_editor.beginNew();
            m_afterEditing = m_view;
            return open(ViewId::editor);
        case goBack:
            return open(m_afterEditing);
        case dial:
            return call(reaction.number);
    }
}

void ContactsApp::call(const std::u16string& number) {
    constexpr int DIAL_PLAN_FOR_CONTACTS = 2;
    sendToTask(TASK_PHONE, AUTO_DIAL,
               {.origin = AutoDialMsg::Origin::entry,
                .digits = number,
                .name = m_choice.contact().name,
                .skipsPhoneDialPlan = setting<eDATA_ENHDIALSTAT>() != DIAL_PLAN_FOR_CONTACTS,
                .pairingTag = m_choice.index});
    if (m_wasOpenedByPhone)
        requestFocus(UIAPP_CONTACTS, UIAPP_PHONE);
}

// --- Events ---

// The user returns to the last view, unless the phone screen's soft key has opened the contacts. Only the deletion view
// is not shown again: a user who wants to call the contact would press OK, and delete it.
void ContactsApp::onFocusChanged(const FocusSetMsg& focus) {
    if (m_hasFocus)
        view().leave();
    m_hasFocus = false;
    if (!focus.gained && !focus.pending && m_view == ViewId::deletion)
        m_view = ViewId::list;
    if (focus.gained) {
        open(std::exchange(m_beginsWithList, false) ? ViewId::list : m_view);
        view().enter();
    }
    m_hasFocus = focus.gained;
    m_willGetFocusBack = focus.pending;
    acknowledgeFocus(focus);
}

void ContactsApp::handleAddContact(const AddContactMsg& request) {
    if (!CAddrBk::mayAddContact())
        return;
    m_editor.beginNew({.name = request.name, .numbers = {{{request.number}}}});
    m_afterEditing = ViewId::list;
    m_wasOpenedByPhone = false;
    open(ViewId::editor);
    requestFocus(UIAPP_CONTACTS, UIAPP_CONTACTS);
}

void ContactsApp::onNewUser() {
    ContactBook& book = ContactBook::instance();
    if (usersMayChangeContacts())
        book.erasePhoneContacts();
    book.stopUsingUsb();  // the drive in the phone may still be the previous user's
    writeFavorites({});
    sendToTask(TASK_UIMGR, CONTACTS_READY);
    if (!is_backup_url_http())
        CAddrBk::importUSBContacts();
    startOver();
}

// The editor is not updated, since it has its own copy of the contact.
void ContactsApp::onListChanged() {
    if (m_view != ViewId::editor && m_choice.list != ContactBook::instance().contactsInUse())
        open(m_view);
}

void ContactsApp::onDriveRemoved() {
    if (displayState.focusApplication == UIAPP_OPTIONS)
        sendToTask(TASK_OPTIONS, USB_DRIVE_REMOVED);
    if (!ContactBook::instance().usesUsb())
        return;
    if (m_hasFocus)
        requestFocus(UIAPP_CONTACTS, UIAPP_PHONE);
    startOver();
}

// --- Views ---

ContactsView& ContactsApp::view() {
    ContactsView* const views[] = {&m_list, &m_details, &m_deletion, &m_editor};
    return *rowFor(views, m_view);
}

void ContactsApp::open(ViewId id) {
    if (m_hasFocus)
        view().leave();
    const bool isStillThere = m_choice.refresh();
    m_view = isStillThere || id == ViewId::editor ? id : ViewId::list;
    if (m_hasFocus)
        view().enter();
}

void ContactsApp::startOver() {
    m_choice = {};
    open(ViewId::list);
}

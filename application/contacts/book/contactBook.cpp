#include "application/contacts/book/contactBook.h"

#include <mutex>

#include "application/53xx/phone/callMgr.h"
#include "application/contacts/contactsMessages.h"
#include "core/messages/sendToTask.h"
#include "manager/data/backupFlags.h"
#include "manager/data/setting.h"
#include "platform/lifetime/neverDestroyed.h"

bool usersMayChangeContacts() {
    constexpr int ALL_APPLICATIONS = 1;
    return setting<eDATA_APPSTAT>() == ALL_APPLICATIONS;
}

// While the phone is registered without a user, it still has the contacts of the last user, who may return. Contacts
// that users may not change are for all users, and stay in use.
static bool belongToPreviousUser() {
    return usersMayChangeContacts() && CCallMgr::IsNativeMode();
}

ContactBook& ContactBook::instance() {
    static NeverDestroyed<ContactBook> book;
    return *book;
}

ContactListPointer ContactBook::contactsInUse() {
    static NeverDestroyed<ContactListPointer> noContacts(std::make_shared<const ContactList>());
    if (std::lock_guard lock(m_mutex); m_usbContacts)
        return m_usbContacts;
    return belongToPreviousUser() ? *noContacts : phoneContacts();
}

ContactListPointer ContactBook::phoneContacts() {
    if (std::lock_guard lock(m_mutex); m_phoneContacts)
        return m_phoneContacts;
    std::lock_guard changing(m_changing);
    if (!m_phoneContacts)
        readFiles();
    return m_phoneContacts;
}

bool ContactBook::usesUsb() const {
    std::lock_guard lock(m_mutex);
    return m_usbContacts != nullptr;
}

bool ContactBook::mayBeChanged() const {
    if (std::lock_guard lock(m_mutex); m_usbContacts)
        return m_usbIsWritable;
    return usersMayChangeContacts() && !belongToPreviousUser();
}

bool ContactBook::changeContactsInUse(const Change& change) {
    std::lock_guard changing(m_changing);
    if (m_usbContacts)
        return m_usbIsWritable && apply(change, m_usbContacts, writeUsbContacts);
    if (!changePhoneContacts(change))
        return false;
    requestBackup();
    return true;
}

bool ContactBook::changePhoneContacts(const Change& change) {
    std::lock_guard changing(m_changing);
    phoneContacts();
    return apply(change, m_phoneContacts, [this](const Contacts& contacts) { return m_file.write(contacts); });
}

bool ContactBook::apply(const Change& change, ContactListPointer& list,
                        const std::function<bool(const Contacts&)>& write) {
    Contacts contacts = list->all();
    change(contacts);
    const auto changed = std::make_shared<const ContactList>(contacts);
    if (contacts.size() > MAX_CONTACTS || !write(changed->all()))
        return false;
    publish(list, changed);
    return true;
}

void ContactBook::useUsb(const UsbContacts& file) {
    std::lock_guard changing(m_changing);
    const bool isUsable = file.state == UsbContacts::State::good || file.state == UsbContacts::State::missing;
    m_usbIsWritable = isUsable && file.entries.size() <= MAX_CONTACTS;
    publish(m_usbContacts, std::make_shared<const ContactList>(file.entries));
}

void ContactBook::stopUsingUsb() {
    std::lock_guard changing(m_changing);
    publish(m_usbContacts, nullptr);
}

void ContactBook::erasePhoneContacts() {
    std::lock_guard changing(m_changing);
    m_file.erase();
    publish(m_phoneContacts, std::make_shared<const ContactList>());
}

void ContactBook::sortAgain() {
    std::lock_guard changing(m_changing);
    for (ContactListPointer* list : {&m_phoneContacts, &m_usbContacts})
        if (*list)
            publish(*list, std::make_shared<const ContactList>((*list)->all()));
}

void ContactBook::readFiles() {
    std::lock_guard changing(m_changing);
    publish(m_phoneContacts, std::make_shared<const ContactList>(m_file.read()));
}

void ContactBook::publish(ContactListPointer& list, ContactListPointer changed) {
    {
        std::lock_guard lock(m_mutex);
        list.swap(changed);
    }
    sendToTask(TASK_ADDRBK, CONTACTS_CHANGED);
}

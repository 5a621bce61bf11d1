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
// that users may not change belong to the site, and stay in use.
static bool belongToPreviousUser() {
    return usersMayChangeContacts() && CCallMgr::IsNativeMode();
}

ContactBook& ContactBook::instance() {
    static NeverDestroyed<ContactBook> book;
    return *book;
}

ContactListPointer ContactBook::inUse() {
    static NeverDestroyed<ContactListPointer> noContacts(std::make_shared<const ContactList>());
    if (std::lock_guard lock(m_mutex); m_onUsb)
        return m_onUsb;
    return belongToPreviousUser() ? *noContacts : onPhone();
}

ContactListPointer ContactBook::onPhone() {
    if (std::lock_guard lock(m_mutex); m_onPhone)
        return m_onPhone;
    std::lock_guard changing(m_changing);
    if (!m_onPhone)
        readFiles();
    return m_onPhone;
}

bool ContactBook::usesUsb() const {
    std::lock_guard lock(m_mutex);
    return m_onUsb != nullptr;
}

bool ContactBook::mayBeChanged() const {
    if (std::lock_guard lock(m_mutex); m_onUsb)
        return m_usbIsWritable;
    return usersMayChangeContacts() && !belongToPreviousUser();
}

bool ContactBook::changeInUse(const Change& change) {
    std::lock_guard changing(m_changing);
    if (m_onUsb)
        return m_usbIsWritable && apply(change, m_onUsb, writeUsbContacts);
    if (!changeOnPhone(change))
        return false;
    requestBackup();
    return true;
}

bool ContactBook::changeOnPhone(const Change& change) {
    std::lock_guard changing(m_changing);
    onPhone();
    return apply(change, m_onPhone, [this](const Contacts& contacts) { return m_file.write(contacts); });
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
    publish(m_onUsb, std::make_shared<const ContactList>(file.entries));
}

void ContactBook::stopUsingUsb() {
    std::lock_guard changing(m_changing);
    publish(m_onUsb, nullptr);
}

void ContactBook::eraseOnPhone() {
    std::lock_guard changing(m_changing);
    m_file.erase();
    publish(m_onPhone, std::make_shared<const ContactList>());
}

void ContactBook::sortAgain() {
    std::lock_guard changing(m_changing);
    for (ContactListPointer* list : {&m_onPhone, &m_onUsb})
        if (*list)
            publish(*list, std::make_shared<const ContactList>((*list)->all()));
}

void ContactBook::readFiles() {
    std::lock_guard changing(m_changing);
    publish(m_onPhone, std::make_shared<const ContactList>(m_file.read()));
}

void ContactBook::publish(ContactListPointer& list, ContactListPointer changed) {
    {
        std::lock_guard lock(m_mutex);
        list.swap(changed);
    }
    sendToTask(TASK_ADDRBK, CONTACTS_CHANGED);
}

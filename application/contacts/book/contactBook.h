// The contacts of the present user: the phone's own, on its flash, or those of a USB drive while they are in use
// instead.
//
// Any task may call. A reader gets a list that never changes, and waits for the flash only at the first call. A change
// is made only if it can be saved; the task "tAddrBk" is told of each.
#pragma once

#include <atomic>
#include <functional>

#include "application/contacts/book/contactList.h"
#include "application/contacts/book/contactsFile.h"
#include "application/contacts/usb/usbContactsFile.h"
#include "platform/tasks/mutex.h"

bool usersMayChangeContacts();  // as the administrator has set it in APPSTAT

class ContactBook {
public:
    static ContactBook& instance();

    // After useUsb() the contacts of the drive, otherwise the phone's own. If users may change the phone's own, they
    // are the last user's: then the list is empty while the phone is registered without a user, but not yet after a
    // mere log-off. Never null.
    ContactListPointer inUse();
    ContactListPointer onPhone();  // the phone's own in any case; never null
    bool usesUsb() const;          // the contacts of a USB drive are in use
    bool mayBeChanged() const;     // the user may change the contacts in use: ask this before changeInUse()

    // `change` edits a copy of the list, which then replaces the list. False: nothing has changed, because the new list
    // is too long or cannot be saved, or because the file of the USB drive may not be changed.
    using Change = std::function<void(Contacts&)>;
    bool changeInUse(const Change& change);    // changes the contacts in use; a change of the phone's own is backed up
    bool changeOnPhone(const Change& change);  // changes the phone's own, without a backup

    // From now on the contacts of the USB drive are in use. If the file cannot be read, or has more contacts than the
    // phone has room for, they cannot be changed: the file would lose the rest.
    void useUsb(const UsbContacts& file);
    void stopUsingUsb();  // the phone's own contacts are in use again
    void eraseOnPhone();  // deletes the phone's own contacts, but not the favourites and not the backup
    void sortAnew();      // call it when the user has chosen another language
    void readFiles();     // for tests: reads the phone's own contacts from the flash again

private:
    void publish(ContactListPointer& list, ContactListPointer changed);
    bool apply(const Change& change, ContactListPointer& list, const std::function<bool(const Contacts&)>& write);

    RecursiveMutex m_changing;  // guards the files; taken before m_mutex
    ContactsFile m_file;
    std::atomic<bool> m_usbIsWritable = false;

    mutable Mutex m_mutex;         // guards the two pointers
    ContactListPointer m_onPhone;  // null until the files are read
    ContactListPointer m_onUsb;    // null while the phone's own contacts are in use
};

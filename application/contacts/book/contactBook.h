// The contacts of the current user: the phone's own, in flash, or those of a USB drive while they are in use instead.
//
// Thread-safe. Readers get an immutable list, and block on the flash only at the first call. A change is made only if
// it can be saved, and the task "tAddrBk" is notified of each.
#pragma once

#include <atomic>
#include <functional>

#include "application/contacts/book/contactList.h"
#include "application/contacts/book/contactsFile.h"
#include "application/contacts/usb/usbContactsFile.h"
#include "platform/tasks/mutex.h"

bool usersMayChangeContacts();  // as configured by the administrator in APPSTAT

class ContactBook {
public:
    static ContactBook& instance();

    // Returns the contacts of the USB drive after useUsb(), otherwise the phone's own. Never returns nullptr.
    //
    // The phone's own contacts belong to the last user, unless users may not change them. Therefore the list is empty
    // while the phone is registered without a user. After a log-off, it is empty only from that registration on.
    ContactListPointer contactsInUse();
    ContactListPointer phoneContacts();  // the phone's own, also while those of a USB drive are in use; never nullptr
    bool usesUsb() const;                // whether the contacts of a USB drive are in use
    // Returns whether the user may change the contacts in use. Check it before changeContactsInUse().
    bool mayBeChanged() const;

    // `change` edits a copy of the list, which then replaces the list. Return false if nothing has changed, because the
    // new list is too long or cannot be saved, or because the file of the USB drive is read-only.
    using Change = std::function<void(Contacts&)>;
    bool changeContactsInUse(const Change& change);  // also requests a backup if these are the phone's own contacts
    bool changePhoneContacts(const Change& change);  // does not request a backup

    // Uses the contacts of the USB drive from now on. They are read-only if the file cannot be read, or has more
    // contacts than the phone has room for: writing the file would lose the rest.
    void useUsb(const UsbContacts& file);
    void stopUsingUsb();        // returns to the phone's own contacts
    void erasePhoneContacts();  // deletes the phone's own contacts, but neither the favourites nor the backup
    void sortAgain();           // call when the user has changed the language
    void readFiles();           // loads the phone's own contacts from the flash; public for tests

private:
    void publish(ContactListPointer& list, ContactListPointer changed);
    bool apply(const Change& change, ContactListPointer& list, const std::function<bool(const Contacts&)>& write);

    RecursiveMutex m_changing;  // guards the files; taken before m_mutex
    ContactsFile m_file;
    std::atomic<bool> m_usbIsWritable = false;

    mutable Mutex m_mutex;               // guards the two pointers
    ContactListPointer m_phoneContacts;  // nullptr until the files have been read
    ContactListPointer m_usbContacts;    // nullptr while the phone's own contacts are in use
};

// The contacts of the user, if there is one: those on the phone, and those of a USB drive while they stand in for them.
//
// Any task may call. Readers get a list that never changes, and wait for no file once the first is read. A change
// counts only when it is in the file; "tAddrBk" hears of each.
#pragma once

#include <atomic>
#include <functional>

#include "application/contacts/book/contactList.h"
#include "application/contacts/book/contactsFile.h"
#include "application/contacts/usb/usbContactsFile.h"
#include "platform/tasks/mutex.h"

bool contactsAreOpen();  // to change, as the administrator says

class ContactBook {
public:
    static ContactBook& instance();

    ContactListPointer inUse();
    ContactListPointer onPhone();
    bool usesUsb() const;
    bool mayBeChanged() const;  // they are open, or those of the user's own drive

    // False, and no change: it could not be saved, or would make too many.
    using Change = std::function<void(Contacts&)>;
    bool changeInUse(const Change& change);  // and a backup is asked for, unless they are the drive's
    bool changeOnPhone(const Change& change);

    void useUsb(
        const UsbContacts& file);  // never writes over a file that was not understood, or is too long for a list
    void leaveUsb();
    void eraseOnPhone();
    void sortAnew();  // for another language
    void readFiles();

private:
    void publish(ContactListPointer& list, ContactListPointer changed);
    bool apply(const Change& change, ContactListPointer& list, const std::function<bool(const Contacts&)>& write);

    RecursiveMutex m_changing;  // guards the files; taken before the other one
    ContactsFile m_file;
    std::atomic<bool> m_usbIsWritable = false;

    mutable Mutex m_mutex;
    ContactListPointer m_onPhone;  // null until the files are read
    ContactListPointer m_onUsb;    // null while those of the phone are in use
};

// The contacts on the phone's flash. There are two copies, so that one can replace the other when it is damaged.
#pragma once

#include "application/contacts/book/contact.h"
#include "core/files/guardedFile.h"

class ContactsFile {
public:
    ContactsFile();

    Contacts read();                       // empty when neither copy can be read
    bool write(const Contacts& contacts);  // false: the files still have the former contacts
    void erase();

private:
    GuardedFile m_file;
};

// The contacts on the phone's flash. There are two copies, so that one can replace the other when it is damaged.
#pragma once

#include "application/contacts/book/contact.h"
#include "core/files/guardedFile.h"

class ContactsFile {
public:
    ContactsFile();

    Contacts read();                       // if neither copy can be read, writes an empty file and returns no contacts
    bool write(const Contacts& contacts);  // false: it has failed, and read() usually still gives the former contacts
    void erase();

private:
    GuardedFile m_file;
};

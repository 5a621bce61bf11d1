// The contacts in flash. There are two copies: if one is corrupt, the other replaces it.
#pragma once

#include "application/contacts/book/contact.h"
#include "core/files/guardedFile.h"

class ContactsFile {
public:
    ContactsFile();

    Contacts read();  // if neither copy can be read, creates an empty file and returns no contacts
    // Returns false on failure; read() then usually still returns the previous contacts.
    bool write(const Contacts& contacts);
    void erase();

private:
    GuardedFile m_file;
};

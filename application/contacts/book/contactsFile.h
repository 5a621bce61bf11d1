// The contacts on the phone's flash: two files of the same bytes.
#pragma once

#include "application/contacts/book/contact.h"
#include "core/files/guardedFile.h"

class ContactsFile {
public:
    ContactsFile();

    Contacts read();                       // none when neither file is good
    bool write(const Contacts& contacts);  // false: the last list is still there
    void erase();

private:
    GuardedFile m_file;
};

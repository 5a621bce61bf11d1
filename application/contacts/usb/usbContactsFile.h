// Reads and writes the contacts file of a USB drive. It is encoded in UTF-16LE, and has a line for each contact, which
// must end with CR and LF:
//
//     Anna Berg    201    /1/    0171 555    /2/    /*/
//
// The fields are separated by tabs: the name, up to three numbers, each followed by its NumberType, and the mark, which
// the phone does not use but preserves.
#pragma once

#include <string_view>

#include "application/contacts/book/contact.h"

inline constexpr char16_t USB_CONTACTS_NAME[] = u"5xxxContacts.txt";

struct UsbContacts {
    enum class State {
        good,        // may still have no valid entry
        missing,     // the drive has no such file, or there is no drive
        unreadable,  // an error of the drive, or not a regular file
        tooLarge,    // more than 4 MB
        notUnicode,  // does not begin with the byte order mark of UTF-16
    };
    State state = State::good;
    // All valid entries, in the order of the file. There may be more than MAX_CONTACTS: from their number,
    // ContactBook::useUsb() knows that the phone must not write the file.
    Contacts entries;
    int invalidLines = 0;  // lines of up to eight characters, including the CR, are skipped and not counted
};

// `bytes` is the content of a file; the state is `good` or `notUnicode`.
UsbContacts parseUsbContacts(std::string_view bytes);
std::string formatUsbContacts(const Contacts& contacts);  // the inverse, without ContactRecord::text

bool hasUsbContacts();  // the drive has a file of that name, which may still be invalid
UsbContacts readUsbContacts();
// Returns false if the file is read-only, or if the new content could not be written safely.
bool writeUsbContacts(const Contacts& contacts);

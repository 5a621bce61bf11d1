// Reads and writes the contacts file of a USB drive. It is in UTF-16, the low byte first. Each contact has a line,
// which must end with CR and LF:
//
//     Anna Berg    201    /1/    0171 555    /2/    /*/
//
// The fields are separated by tabs: the name, up to three numbers, each with its NumberType behind it, and the mark,
// which means nothing to the phone and is only kept.
#pragma once

#include <string_view>

#include "application/contacts/book/contact.h"

inline constexpr char16_t USB_CONTACTS_NAME[] = u"5xxxContacts.txt";

struct UsbContacts {
    enum class State {
        good,        // it may still have no valid entry
        missing,     // the drive has no such file, or there is no drive
        unreadable,  // an error of the drive, or no ordinary file
        tooLarge,    // more than 4 MB
        notUnicode,  // does not begin with the byte order mark of UTF-16
    };
    State state = State::good;
    // All valid ones, in the order of the file. There may be more than MAX_CONTACTS; ContactBook::useUsb() needs all.
    Contacts entries;
    int invalidLines = 0;  // lines of up to eight characters, with the CR, are skipped and not counted
};

UsbContacts parseUsbContacts(std::string_view bytes);     // the content of a file: `good` or `notUnicode`
std::string formatUsbContacts(const Contacts& contacts);  // the opposite, without ContactRecord::text

bool hasUsbContacts();  // the drive has a file of that name; only readUsbContacts() tells whether it is good
UsbContacts readUsbContacts();
// False: the file is read-only, or the new content is not safely on the drive.
bool writeUsbContacts(const Contacts& contacts);

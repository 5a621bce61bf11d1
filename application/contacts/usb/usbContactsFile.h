// The contacts file of a USB drive, in UTF-16: a line for each contact, whose fields are separated by tabs.
//
//     Anna Berg    201    /1/    0171 555    /2/    /*/      (name, up to three numbers each with its type, the mark)
#pragma once

#include <string_view>

#include "application/contacts/book/contact.h"

inline constexpr char16_t USB_CONTACTS_NAME[] = u"5xxxContacts.txt";

struct UsbContacts {
    enum class State { good, missing, unreadable, tooLarge, notUnicode };
    State state = State::good;
    Contacts entries;  // all that are valid, in the order of the file
    int invalidLines = 0;
};

UsbContacts parseUsbContacts(std::string_view bytes);
std::string formatUsbContacts(const Contacts& contacts);

bool hasUsbContacts();  // the drive has a file of that name; only readUsbContacts() tells whether it is good
UsbContacts readUsbContacts();
bool writeUsbContacts(const Contacts& contacts);  // false: the file is what it was

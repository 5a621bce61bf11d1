// Contacts for tests, and access to the files in which the phone stores them.
#pragma once

#include <filesystem>
#include <fstream>

#include "application/contacts/addrBk.h"
#include "application/contacts/book/contactBook.h"
#include "core/text/widenedText.h"
#include "platform/files/phonePath.h"

// The contact list is stored twice, and either file can be restored from the other.
inline constexpr char FIRST_COPY[] = "/VelorDir/customerdata/TLV_AB0.TXT";
inline constexpr char SECOND_COPY[] = "/VelorDir/customerdata/TLV_AB1.TXT";
inline constexpr char USB_FILE[] = "/run/mnt/h323_usb/5xxxContacts.txt";

// Creates the folders under the current phone root, and returns the book without contacts.
inline ContactBook& emptyBook() {
    for (const char* folder : {"/VelorDir/customerdata", "/run/mnt/h323_usb"})
        std::filesystem::create_directories(phonePath(folder));
    // The book is one instance for the whole process. Reading again under a fresh root, where no
    // files exist yet, drops the contacts of earlier tests.
    ContactBook::instance().stopUsingUsb();
    ContactBook::instance().readFiles();
    return ContactBook::instance();
}

// Fills the first of the numbers and leaves the others empty.
inline ContactRecord contactOf(std::u16string name, std::u16string number) {
    return {.name = std::move(name), .numbers = {{{std::move(number)}}}};
}

inline Contacts manyContacts(int count) {
    Contacts contacts;
    // Starting at 1000 gives each number four digits for up to 9000 contacts, so the list is
    // already sorted by name.
    for (int number = 1000; number < 1000 + count; ++number)
        contacts.push_back(contactOf(u"Name " + widened(std::to_string(number)), widened(std::to_string(number))));
    return contacts;
}

// Gives an empty string if the file does not exist.
inline std::string bytesIn(const char* path) {
    std::ifstream file(phonePath(path), std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

// Replaces the whole file. The stream closes at the end of the statement, so the bytes are written
// when the function returns.
inline void putBytes(const char* path, const std::string& bytes) {
    std::ofstream(phonePath(path), std::ios::binary) << bytes;
}

// The contacts as the rest of the phone sees them: a thin front, for any task.
#pragma once

#include <optional>

#include "application/contacts/book/contact.h"

class CAddrBk {
public:
    static std::optional<std::u16string> getContactName(const std::u16string& number);
    static bool IsFull();
    static bool takesNewEntry();  // by ADD_CONTACT

    // --- For backup and restore: always those of the phone, also while a USB drive stands in ---
    static Contacts getABData();
    // In place of all. Where the administrator has closed the contacts (APPSTAT) they stay, which is no failure.
    static bool putABDataTffs(const Contacts& contacts);
    static Favorites readFavorites();
    // In place of all. Those without a contact are dropped, and then a backup is asked for.
    static bool restoreFavorites(const Favorites& favorites);

    // After a login and the restore that follows it. The drive of a user who has logged in by it holds his contacts
    // from now on; any other user is asked what to do with a drive.
    static void importUSBContacts();
};

void answerContactsQuestions();

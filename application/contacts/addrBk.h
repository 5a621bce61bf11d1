// The interface of the contacts for the rest of the phone. Thread-safe.
#pragma once

#include <optional>

#include "application/contacts/book/contact.h"

class CAddrBk {
public:
    // Returns std::nullopt if no contact has the number.
    static std::optional<std::u16string> getContactName(const std::u16string& number);
    static bool IsFull();
    static bool mayAddContact();  // whether the user may change the contacts and there is room for another one

    // --- For backup and restore: always the phone's own contacts, even while those of a USB drive are in use ---
    static Contacts getABData();
    // Replaces all contacts. Skips those without a name or a number, and all beyond MAX_CONTACTS. Returns false if they
    // cannot be saved. If users may not change contacts (APPSTAT), does nothing and returns true.
    static bool putABDataTffs(const Contacts& contacts);
    static Favorites readFavorites();
    // Replaces all favourites. Skips those that do not match a contact's name and number, and then requests a backup
    // without them, so restore the contacts first. Returns false if the favourites cannot be saved.
    static bool restoreFavorites(const Favorites& favorites);

    // Call after a login, when the user's data have been restored. If the user has logged in with a USB drive, the
    // contacts on the drive are in use from now on. Any other user with a drive in the phone may be asked what to do
    // with its contacts (CUSBMgr::OfferContactsMenu).
    static void importUSBContacts();
};

void bindContactsDelegates();  // binds delegates of lower layers; call once, at startup

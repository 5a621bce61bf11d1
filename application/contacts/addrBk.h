// What the rest of the phone can do with the contacts. Any task may call.
#pragma once

#include <optional>

#include "application/contacts/book/contact.h"

class CAddrBk {
public:
    // These look at the contacts in use: the phone's own, or those of a USB drive.
    static std::optional<std::u16string> getContactName(const std::u16string& number);  // none: no contact has it
    static bool IsFull();
    static bool mayAddContact();  // true when the user may change the contacts and there is room for one more

    // --- For backup and restore: always the phone's own contacts, even while those of a USB drive are in use ---
    static Contacts getABData();
    // Replaces all contacts, but leaves out those without a name or a number, and all beyond MAX_CONTACTS. False: they
    // cannot be saved. Where users may not change contacts (APPSTAT) it does nothing, and returns true.
    static bool putABDataTffs(const Contacts& contacts);
    static Favorites readFavorites();
    // Replaces all favourites, but leaves out those that match no contact's name and number, and asks for a backup
    // without them. So restore the contacts first. False: the favourites cannot be saved.
    static bool restoreFavorites(const Favorites& favorites);

    // Call it after a login, once the user's data have been restored. If the user has logged in by a USB drive, the
    // contacts on the drive are in use from now on. Any other user with a drive in the phone may be asked what to do
    // with them (CUSBMgr::OfferContactsMenu).
    static void importUSBContacts();
};

void bindContactsDelegates();  // binds delegates of lower folders; call it once, at the start

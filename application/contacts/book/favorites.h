// Keeps the user's favourites in a file on the flash. The phone has no screen for them: they come with the user's
// backup, and are removed with their contact. Any task may call.
#pragma once

#include "application/contacts/book/contact.h"

Favorites readFavorites();
bool writeFavorites(const Favorites& favorites);       // false: they cannot be saved
bool removeFavoritesOf(const ContactRecord& contact);  // true when there were some, and they have been removed

// The favourites whose name and number belong to a contact. Each gets the type of the contact's number.
Favorites favoritesWithContact(const Contacts& contacts, const Favorites& favorites);

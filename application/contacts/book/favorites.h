// Stores the user's favourites in flash. The phone does not show them: they come with the user's backup, and are
// removed with their contact. Thread-safe.
#pragma once

#include "application/contacts/book/contact.h"

Favorites readFavorites();
bool writeFavorites(const Favorites& favorites);       // returns false if they cannot be saved
bool removeFavoritesOf(const ContactRecord& contact);  // returns true if there were any and they have been removed

// Returns the favourites whose name and number belong to a contact. Each gets the type of the contact's number.
Favorites favoritesWithContact(const Contacts& contacts, const Favorites& favorites);

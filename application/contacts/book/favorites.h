// The favourites and their file. They have no screen: they come by a restore, and leave with their contact.
//
// Any task may call.
#pragma once

#include "application/contacts/book/contact.h"

Favorites readFavorites();
bool writeFavorites(const Favorites& favorites);
bool dropFavoritesOf(const ContactRecord& contact);  // whether any has gone

// Those that name a number of a contact, each with the type of that number.
Favorites favoritesAmong(const Contacts& contacts, const Favorites& favorites);

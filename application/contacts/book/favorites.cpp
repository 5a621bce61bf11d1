#include "application/contacts/book/favorites.h"

#include <algorithm>
#include <mutex>

#include "application/contacts/book/littleEndianUnits.h"
#include "core/process/fileStore.h"
#include "platform/files/atomicWrite.h"
#include "platform/tasks/mutex.h"

namespace {

const std::string FOLDER = "/VelorDir/customerdata/", NAME = "FAVORITES.TXT";

// The fields of a record in the file, in 16-bit units. Texts are null-terminated.
struct Field {
    size_t start;
    size_t units;
};
constexpr Field NAME_FIELD{0, 28}, NUMBER_FIELD{28, 31}, TEXT_FIELD{59, 31};
constexpr size_t TYPE = 90, STATE = 91, RECORD_UNITS = 94;
constexpr char16_t IN_USE = 2;

RecursiveMutex fileMutex;

std::u16string textIn(std::u16string_view record, Field field) {
    const std::u16string_view text = record.substr(field.start, field.units - 1);
    return std::u16string(text.substr(0, text.find(u'\0')));
}

std::u16string recordOf(const FavoriteRecord& favorite) {
    std::u16string record(RECORD_UNITS, 0);
    favorite.name.copy(&record[NAME_FIELD.start], NAME_FIELD.units - 1);
    favorite.number.copy(&record[NUMBER_FIELD.start], NUMBER_FIELD.units - 1);
    favorite.text.copy(&record[TEXT_FIELD.start], TEXT_FIELD.units - 1);
    record[TYPE] = static_cast<char16_t>(favorite.type);
    record[STATE] = IN_USE;
    return record;
}

const ContactNumber* numberNamedBy(const FavoriteRecord& favorite, const ContactRecord& contact) {
    const auto number = std::ranges::find(contact.numbers, favorite.number, &ContactNumber::digits);
    const bool isNamed = contact.name == favorite.name && !favorite.number.empty() && number != contact.numbers.end();
    return isNamed ? &*number : nullptr;
}

}  // namespace

Favorites readFavorites() {
    const std::u16string file = unitsOf(readWholeFile(FOLDER, NAME, false).value_or(""));
    Favorites favorites;
    for (std::u16string_view rest = file;
         rest.size() >= RECORD_UNITS && rest[STATE] == IN_USE && favorites.size() < MAX_FAVORITES;
         rest.remove_prefix(RECORD_UNITS))
        favorites.push_back(
            {textIn(rest, NAME_FIELD), textIn(rest, NUMBER_FIELD), textIn(rest, TEXT_FIELD), numberTypeOf(rest[TYPE])});
    return favorites;
}

bool writeFavorites(const Favorites& favorites) {
    std::u16string file;
    for (const FavoriteRecord& favorite : favorites)
        file += recordOf(favorite);
    file.resize(MAX_FAVORITES * RECORD_UNITS);
    std::lock_guard lock(fileMutex);
    return atomicWrite(phonePath(FOLDER + NAME), bytesOf(file));
}

bool removeFavoritesOf(const ContactRecord& contact) {
    std::lock_guard lock(fileMutex);
    Favorites favorites = readFavorites();
    const auto belongs = [&](const FavoriteRecord& favorite) { return numberNamedBy(favorite, contact); };
    return std::erase_if(favorites, belongs) > 0 && writeFavorites(favorites);
}

Favorites favoritesWithContact(const Contacts& contacts, const Favorites& favorites) {
    Favorites kept;
    for (const FavoriteRecord& favorite : favorites)
        for (const ContactRecord& contact : contacts)
            if (const ContactNumber* number = numberNamedBy(favorite, contact)) {
                kept.push_back({favorite.name, favorite.number, favorite.text, number->type});
                break;
            }
    return kept;
}

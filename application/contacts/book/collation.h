// Sorts contacts by name. Case, accents and punctuation do not count. Spaces come before digits, and digits before
// letters.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "application/contacts/book/contact.h"

class Collation {
public:
    // Takes the name of the language in the language itself. If it is written in Cyrillic letters, Latin letters are
    // sorted among the Cyrillic ones that look or sound like them. Otherwise the Cyrillic letters follow the Latin
    // ones; only the Cyrillic A is sorted as the Latin one.
    static const Collation& ofLanguage(std::u16string_view nativeName);

    // Of two texts, the one with the smaller key comes first.
    std::u16string keyOf(std::u16string_view text) const;

    void sort(Contacts& contacts) const;  // contacts with the same name are sorted by their primary number
    // The index of the first contact whose name begins with that text; none: no name does.
    std::optional<int> find(const Contacts& sorted, std::u16string_view beginning) const;

private:
    static constexpr size_t UNITS = 0x5F0;  // characters from here on are sorted by their codes

    // Each of `letters` is sorted by the letter of the other script at the same index in `places`.
    struct Moves {
        std::u16string_view letters;
        std::u16string_view places;
    };
    Collation(const Moves& onto, const Moves& behind);  // `onto`: like that letter; `behind`: right after it

    std::array<char16_t, UNITS> m_weights;  // the order of the characters; 0: the character does not count
};

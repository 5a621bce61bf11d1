// Sorts contacts by name, ignoring case, accents and punctuation. Spaces come before digits, and digits before letters.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "application/contacts/book/contact.h"

class Collation {
public:
    // `nativeName` is the name of the language in the language itself. If it is in Cyrillic letters, Latin letters are
    // sorted among the Cyrillic ones that look or sound like them. Otherwise the Cyrillic letters follow the Latin
    // ones, except for the Cyrillic A, which is sorted like the Latin one.
    static const Collation& ofLanguage(std::u16string_view nativeName);

    // Returns a sort key: the text with the smaller key comes first.
    std::u16string keyOf(std::u16string_view text) const;

    void sort(Contacts& contacts) const;  // contacts with the same name are sorted by their primary number
    // Returns the index of the first contact whose name begins with this text, or std::nullopt if there is none.
    std::optional<int> find(const Contacts& sorted, std::u16string_view beginning) const;

private:
    static constexpr size_t UNITS = 0x5F0;  // characters from here on are sorted by their code points

    // Each of `letters` is sorted according to the letter of the other script at the same index in `targets`.
    struct Mapping {
        std::u16string_view letters;
        std::u16string_view targets;
    };
    Collation(const Mapping& same, const Mapping& after);  // `same`: like that letter; `after`: directly after it

    std::array<char16_t, UNITS> m_weights;  // the sort weight of each character; 0 if it is ignored
};

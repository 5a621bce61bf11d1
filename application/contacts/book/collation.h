// The order of names: case, accents and punctuation do not count; a space comes first, then digits, then letters.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "application/contacts/book/contact.h"

class Collation {
public:
    // Under a Cyrillic language the Latin letters stand with the Cyrillic ones that look or sound like them.
    static const Collation& ofLanguage(std::u16string_view languageName);

    // Compares as the texts do. Scripts without a table keep the order of their characters.
    std::u16string keyOf(std::u16string_view text) const;

    void sort(Contacts& contacts) const;  // by name, then by primary number
    // The first whose name begins so.
    std::optional<int> find(const Contacts& sorted, std::u16string_view beginning) const;

private:
    static constexpr size_t UNITS = 0x5F0;

    struct Moves {
        std::u16string_view letters;
        std::u16string_view places;  // for each a letter of the other script
    };
    Collation(const Moves& onto, const Moves& behind);

    std::array<char16_t, UNITS> m_weights;  // 0: ignored
};

#include "application/contacts/book/collation.h"

#include <algorithm>
#include <numeric>

namespace {

constexpr std::u16string_view LETTERS[] = {
#include "application/contacts/book/letters.def"
};

constexpr char16_t END_OF_PUNCTUATION = 0xC0;
constexpr char16_t FIRST_CYRILLIC = 0x401, LAST_CYRILLIC = 0x4FE;

std::u16string_view formsOf(char16_t letter) {
    return *std::ranges::find(LETTERS, letter, &std::u16string_view::front);
}

}  // namespace

const Collation& Collation::ofLanguage(std::u16string_view nativeName) {
    static const Collation latin({u"\u0410", u"A"}, {});
    static const Collation cyrillic({u"ABCEHKMOPTXY", u"АВСЕНКМОРТХУ"}, {u"DFGIJLNQRSUVWZ", u"ДФГИЙЛНКРСУВЎЗ"});
    const bool isCyrillic = !nativeName.empty() && nativeName[0] >= FIRST_CYRILLIC && nativeName[0] <= LAST_CYRILLIC;
    return isCyrillic ? cyrillic : latin;
}

Collation::Collation(const Mapping& same, const Mapping& after) {
    std::iota(m_weights.begin(), m_weights.end(), u'\0');
    std::fill_n(m_weights.begin(), END_OF_PUNCTUATION, u'\0');
    char16_t weight = 0;
    for (const char16_t unit : std::u16string_view(u" 0123456789"))
        m_weights[unit] = ++weight;
    for (const std::u16string_view forms : LETTERS) {
        weight += 2;  // leaves room after each letter for one of the other script
        for (const char16_t form : forms)
            m_weights[form] = weight;
    }
    for (const auto& [moves, step] : {std::pair(same, 0), std::pair(after, 1)})
        for (size_t i = 0; i < moves.letters.size(); ++i)
            for (const char16_t form : formsOf(moves.letters[i]))
                m_weights[form] = m_weights[moves.targets[i]] + step;
}

std::u16string Collation::keyOf(std::u16string_view text) const {
    std::u16string key;
    for (const char16_t unit : text)
        if (const char16_t weight = unit < UNITS ? m_weights[unit] : unit)
            key += weight;
    return key;
}

void Collation::sort(Contacts& contacts) const {
    std::ranges::stable_sort(contacts, {}, [this](const ContactRecord& contact) {
        return std::pair(keyOf(contact.name), keyOf(contact.numbers[0].digits));
    });
}

std::optional<int> Collation::find(const Contacts& sorted, std::u16string_view beginning) const {
    const std::u16string wanted = keyOf(beginning);
    const auto nameKey = [this](const ContactRecord& contact) { return keyOf(contact.name); };
    const auto first = std::ranges::lower_bound(sorted, wanted, {}, nameKey);
    if (first == sorted.end() || !nameKey(*first).starts_with(wanted))
        return std::nullopt;
    return static_cast<int>(first - sorted.begin());
}

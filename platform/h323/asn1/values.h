// The C++ types of ASN.1 values, for the structures in messages/.
//
//     an optional component                   std::optional
//     an optional component of type NULL      bool
//     a choice whose alternatives are NULL    an enum that starts at 1
//     any other choice                        a variant: see Choice
#pragma once

#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <variant>
#include <vector>

namespace asn1 {

using OctetString = std::vector<std::uint8_t>;

struct BitString {
    OctetString octets;
    std::size_t bits = 0;

    BitString() = default;
    explicit BitString(OctetString whole) : octets(std::move(whole)), bits(8 * octets.size()) {}
    bool operator==(const BitString&) const = default;
};

struct ObjectIdentifier {
    std::vector<std::uint32_t> arcs;

    ObjectIdentifier() = default;
    ObjectIdentifier(std::initializer_list<std::uint32_t> list) : arcs(list) {}
    bool operator==(const ObjectIdentifier&) const = default;
};

// The chosen alternative of a choice if it is NULL, or if the phone does not read its value. `alternative` is its
// number, from 1. The phone may not know this number if the sender uses a later version of the protocol.
struct Alternative {
    std::uint16_t alternative = 0;
    bool operator==(const Alternative&) const = default;
};

// The chosen alternative if it is a number, for a choice in which several alternatives are numbers.
struct NumberAlternative {
    std::uint16_t alternative = 0;
    std::uint32_t value = 0;
    bool operator==(const NumberAlternative&) const = default;
};

// The chosen alternative if it is a text, for a choice in which several alternatives are texts.
struct TextAlternative {
    std::uint16_t alternative = 0;
    std::string text;
    bool operator==(const TextAlternative&) const = default;
};

// Satisfied by the three types above.
template <class Content>
concept NumberedAlternative = requires(const Content& content) {
    content.alternative;
};

// A choice: a variant of Alternative and the given types. A derived structure must define `alternatives`: for each
// given type, the number of its alternative in the ASN.1 choice, from 1. For NumberAlternative and TextAlternative,
// which contain the number themselves, it is 0.
template <class... Contents>
struct Choice : std::variant<Alternative, Contents...> {
    using Variant = std::variant<Alternative, Contents...>;
    using std::variant<Alternative, Contents...>::variant;
    using Alternatives = std::uint16_t[sizeof...(Contents)];

    friend bool operator==(const Choice& choice, const Alternative& alternative) {
        const auto* chosen = std::get_if<Alternative>(&choice);
        return chosen && *chosen == alternative;
    }
};

// Returns the number of the chosen alternative, from 1, or 0 if none is chosen.
template <class AnyChoice>
std::uint16_t alternativeOf(const AnyChoice& choice) {
    return std::visit(
        [&]<class Content>(const Content& content) -> std::uint16_t {
            if constexpr (NumberedAlternative<Content>)
                return content.alternative;
            else
                return AnyChoice::alternatives[choice.index() - 1];
        },
        choice);
}

}  // namespace asn1

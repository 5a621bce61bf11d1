// Types for the members of the structures in messages/.
//
//     an optional component                   std::optional
//     a component of type NULL                bool: the message has it or not
//     a choice whose alternatives are NULL    an enum that counts from 1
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

// The chosen alternative of a choice when it has no value, or when the phone does not read its value. Its place counts
// from 1. If the sender speaks a later version of the protocol, the place may be higher than any that the phone knows.
struct Alternative {
    std::uint16_t place = 0;
    bool operator==(const Alternative&) const = default;
};

// The chosen alternative when it is a number, for a choice in which several alternatives are numbers.
struct NumberAlternative {
    std::uint16_t place = 0;
    std::uint32_t value = 0;
    bool operator==(const NumberAlternative&) const = default;
};

// The chosen alternative when it is a text, for a choice in which several alternatives are texts.
struct TextAlternative {
    std::uint16_t place = 0;
    std::string text;
    bool operator==(const TextAlternative&) const = default;
};

// The three types above, which have a member `place`.
template <class Content>
concept Placed = requires(const Content& content) {
    content.place;
};

// A choice: a variant of Alternative and the given types. Each structure derived from it must define `places`, with one
// number for each given type: its place in the ASN.1 choice, from 1. A type that has a member `place` gets 0.
template <class... Contents>
struct Choice : std::variant<Alternative, Contents...> {
    using Variant = std::variant<Alternative, Contents...>;
    using std::variant<Alternative, Contents...>::variant;
    using Places = std::uint16_t[sizeof...(Contents)];

    friend bool operator==(const Choice& choice, const Alternative& alternative) {
        const auto* chosen = std::get_if<Alternative>(&choice);
        return chosen && *chosen == alternative;
    }
};

// The place of the chosen alternative, from 1; 0 when none was chosen.
template <class AnyChoice>
std::uint16_t placeOf(const AnyChoice& choice) {
    return std::visit(
        [&]<class Content>(const Content& content) -> std::uint16_t {
            if constexpr (Placed<Content>)
                return content.place;
            else
                return AnyChoice::places[choice.index() - 1];
        },
        choice);
}

}  // namespace asn1

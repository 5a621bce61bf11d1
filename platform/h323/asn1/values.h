// The values that messages are made of, beside numbers, texts, optionals and vectors.
//
// In the structures of messages/ a NULL component is a bool (present or not), a choice between NULLs is an enumeration
// counted from 1, and every other choice is a variant.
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

// An alternative without content: a NULL, or one that the phone does not read and passed over. Its place counts from 1
// and may lie beyond the places known here when the sender speaks a later version.
struct Alternative {
    std::uint16_t place = 0;
    bool operator==(const Alternative&) const = default;
};

// An alternative that is a number, in choices with several of them.
struct NumberAlternative {
    std::uint16_t place = 0;
    std::uint32_t value = 0;
    bool operator==(const NumberAlternative&) const = default;
};

// The same for texts.
struct TextAlternative {
    std::uint16_t place = 0;
    std::string text;
    bool operator==(const TextAlternative&) const = default;
};

// Alternatives that tell their own place.
template <class Content>
concept Placed = requires(const Content& content) {
    content.place;
};

// A choice. The derived structure lists in `places` where its Contents stand, 0 for those that tell it themselves.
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

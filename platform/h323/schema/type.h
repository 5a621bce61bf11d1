// Describes ASN.1 types by constant data, which the coder in asn1/ follows. The other headers of this folder use it to
// write down the types of all messages.
#pragma once

#include <cstddef>
#include <cstdint>
#include <limits>
#include <span>
#include <string_view>

namespace schema {

enum class Kind : std::uint8_t {
    boolean,
    null,
    integer,
    enumerated,
    objectIdentifier,
    octets,
    bits,
    text,           // characters of a known alphabet, which may take fewer than 8 bits each
    bmpString,      // 16-bit characters
    generalString,  // octets of any character set
    openType,       // a value that is coded by itself, with its length before it
    sequenceOf,     // a list of equal elements
    sequence,
    choice,
};

struct Type;

struct Field {
    std::string_view name;
    const Type& type;
    bool optional = false;
};

inline constexpr std::int64_t lowest = std::numeric_limits<std::int64_t>::min();
inline constexpr std::int64_t unlimited = std::numeric_limits<std::int64_t>::max();

struct Type {
    Kind kind;
    bool extensible = false;
    std::int64_t lower = 0;  // the lowest value of a number; for all other kinds, the shortest length
    std::int64_t upper = unlimited;
    std::string_view alphabet = {};     // for Kind::text; empty: all of ASCII
    const Type* element = nullptr;      // for Kind::sequenceOf
    std::span<const Field> root = {};   // the components or alternatives of the protocol's first version
    std::span<const Field> added = {};  // those that later versions have added

    constexpr std::size_t fieldCount() const { return root.size() + added.size(); }
    constexpr const Field& field(std::size_t place) const {
        return place < root.size() ? root[place] : added[place - root.size()];
    }
};

inline constexpr Type boolean{Kind::boolean};
inline constexpr Type null{Kind::null};
inline constexpr Type objectIdentifier{Kind::objectIdentifier};
inline constexpr Type generalString{Kind::generalString};
inline constexpr Type openType{Kind::openType};

template <std::int64_t lower = lowest, std::int64_t upper = unlimited>
inline constexpr Type integer{Kind::integer, false, lower, upper};
template <std::int64_t lower, std::int64_t upper>
inline constexpr Type extensibleInteger{Kind::integer, true, lower, upper};
template <std::int64_t count>
inline constexpr Type extensibleEnumerated{Kind::enumerated, true, 0, count - 1};

// The length of a value: one number for a fixed length, two for the shortest and the longest, none for any length.
template <std::int64_t... size>
constexpr Type sized(Kind kind) {
    constexpr std::int64_t limits[] = {size..., unlimited};
    if constexpr (sizeof...(size) == 0)
        return {kind};
    else
        return {kind, false, limits[0], limits[sizeof...(size) - 1]};
}
template <std::int64_t... size>
inline constexpr Type octets = sized<size...>(Kind::octets);
template <std::int64_t... size>
inline constexpr Type bits = sized<size...>(Kind::bits);
template <std::int64_t... size>
inline constexpr Type bmpString = sized<size...>(Kind::bmpString);

// Alphabets. The characters must stand in the order of their codes.
inline constexpr char ascii[] = "";
inline constexpr char dialledDigits[] = "#*,0123456789";
inline constexpr char telephonyDigits[] = "#*0123456789abc";
inline constexpr char isupDigits[] = "0123456789ABCDE";
inline constexpr char numeric[] = " 0123456789";

template <const char* alphabet, std::int64_t... size>
inline constexpr Type text = [] {
    Type type = sized<size...>(Kind::text);
    type.alphabet = alphabet;
    return type;
}();

template <const Type& element, std::int64_t... size>
inline constexpr Type sequenceOf = [] {
    Type type = sized<size...>(Kind::sequenceOf);
    type.element = &element;
    return type;
}();

inline constexpr bool optional = true;
inline constexpr Field extensionMarker{"...", null};

consteval Type composite(Kind kind, std::span<const Field> fields) {
    Type type{.kind = kind, .root = fields};
    for (std::size_t place = 0; place < fields.size() && !type.extensible; ++place)
        if (fields[place].name == extensionMarker.name) {
            type.extensible = true;
            type.root = fields.first(place);
            type.added = fields.subspan(place + 1);
        }
    if (type.root.size() > 64 || type.added.size() > 64)
        throw "the coder counts on fewer";
    return type;
}
consteval Type sequence(std::span<const Field> fields) {
    return composite(Kind::sequence, fields);
}
consteval Type choice(std::span<const Field> alternatives) {
    return composite(Kind::choice, alternatives);
}

}  // namespace schema

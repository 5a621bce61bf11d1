// A notation for ASN.1 types as constant data, which the PER encoder and decoder in asn1/ interpret. The other headers
// of this folder define the types of all messages in it. For example,
//
//     FecOrder ::= SEQUENCE { fecBeforeSrtp NULL OPTIONAL, fecAfterSrtp NULL OPTIONAL, ... }
//
// becomes
//
//     inline constexpr Field FecOrder_fields[] = {
//         {"fecBeforeSrtp", null, optional},
//         {"fecAfterSrtp", null, optional},
//         extensionMarker,
//     };
//     inline constexpr Type FecOrder = sequence(FecOrder_fields);
//
// A type without a name of its own is named after its component, such as AudioCapability_g7231.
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
    text,           // IA5String, NumericString and the like; a small alphabet needs fewer than 8 bits per character
    bmpString,      // 16-bit characters
    generalString,  // octets of any character set
    openType,       // a value that is encoded separately, and preceded by its length
    sequenceOf,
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
    std::int64_t lower = 0;  // the minimum value of a number; for all other kinds, the minimum length
    std::int64_t upper = unlimited;
    std::string_view alphabet = {};     // for Kind::text; if empty, all of ASCII
    const Type* element = nullptr;      // for Kind::sequenceOf
    std::span<const Field> root = {};   // the components or alternatives before the extension marker
    std::span<const Field> added = {};  // those after it, from later versions of the protocol

    constexpr std::size_t fieldCount() const { return root.size() + added.size(); }
    constexpr const Field& field(std::size_t index) const {
        return index < root.size() ? root[index] : added[index - root.size()];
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

// A SIZE constraint: one number for a fixed length, two for the minimum and the maximum, none for any length.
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

// Permitted alphabets, sorted by character code.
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
    for (std::size_t index = 0; index < fields.size() && !type.extensible; ++index)
        if (fields[index].name == extensionMarker.name) {
            type.extensible = true;
            type.root = fields.first(index);
            type.added = fields.subspan(index + 1);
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

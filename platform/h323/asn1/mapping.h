// Maps the C++ structures of messages/ to the ASN.1 types of schema/, and encodes and decodes them accordingly.
//
// The macros at the end map a structure: MAP_SEQUENCE, with a list of the members, for a sequence; MAP_TYPE for a
// choice, and for a message that is a list. An enum needs neither. Compilation fails if
//
// - a member's name or type does not match the ASN.1 type;
// - a mandatory component has no member;
// - a member is missing from the list.
//
// A wrong number in a choice's list `alternatives` still compiles if the alternative with that number has the same
// type.
#pragma once

#include <algorithm>
#include <array>
#include <concepts>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "platform/h323/asn1/pdu.h"
#include "platform/h323/asn1/perReader.h"
#include "platform/h323/asn1/perWriter.h"
#include "platform/h323/asn1/values.h"
#include "platform/h323/schema/type.h"

namespace asn1 {

// Specialised for each structure by the macros at the end.
template <class Structure>
struct Mapping;

// --- Which kind of ASN.1 type a C++ type represents ---
template <class Value>
concept MappedSequence = requires {
    Mapping<Value>::components;
};
template <class Value>
concept MappedChoice = requires {
    typename Value::Variant;
};

template <class Value>
inline constexpr bool isOptional = false;
template <class Value>
inline constexpr bool isOptional<std::optional<Value>> = true;

template <class Value>
inline constexpr bool isList = false;
template <class Element>
inline constexpr bool isList<std::vector<Element>> = !std::same_as<Element, std::uint8_t>;

template <class Value>
inline constexpr std::size_t fixedOctets = 0;
template <std::size_t count>
inline constexpr std::size_t fixedOctets<std::array<std::uint8_t, count>> = count;

// --- Simple values ---
void encode(PerWriter& writer, const schema::Type& type, std::span<const std::uint8_t> value);
void encode(PerWriter& writer, const schema::Type& type, const BitString& value);
void encode(PerWriter& writer, const schema::Type& type, const ObjectIdentifier& value);
void encode(PerWriter& writer, const schema::Type& type, const std::string& value);
void encode(PerWriter& writer, const schema::Type& type, const std::u16string& value);
// Writes an alternative that is NULL or a list, which is left empty. The writer fails for any other alternative.
void encodeAlternative(PerWriter& writer, const schema::Type& choice, std::size_t alternative);

void decode(PerReader& reader, const schema::Type& type, OctetString& value);
void decode(PerReader& reader, const schema::Type& type, BitString& value);
void decode(PerReader& reader, const schema::Type& type, ObjectIdentifier& value);
void decode(PerReader& reader, const schema::Type& type, std::string& value);
void decode(PerReader& reader, const schema::Type& type, std::u16string& value);
// Returns the number of the alternative, which may be unknown to the phone, and skips its value.
std::size_t decodeAlternative(PerReader& reader, const schema::Type& choice);

// --- Sequences, component by component ---
struct Component {
    std::string_view name;
    // Returns true if the member's type matches the ASN.1 type. `added`: the field comes after the extension marker.
    bool (*fits)(const schema::Field& field, bool added);
    bool (*present)(const void* structure);  // for optional components only
    void (*encode)(PerWriter& writer, const schema::Type& type, const void* structure);
    void (*decode)(PerReader& reader, const schema::Type& type, void* structure);

    bool hasMember() const { return !name.empty(); }
};
using ComponentTable = std::span<const Component>;  // in the order of the ASN.1 type; some have no member

void encodeSequence(PerWriter& writer, const schema::Type& type, ComponentTable components, const void* structure);
void decodeSequence(PerReader& reader, const schema::Type& type, ComponentTable components, void* structure);

// --- Open types: values that are encoded separately, and preceded by their length ---
template <class Encode>
void encodeOpenType(PerWriter& writer, Encode&& encodeContent) {
    std::vector<std::uint8_t> octets;
    PerWriter inner(octets);
    encodeContent(inner);
    if (inner.failed())
        writer.fail();
    if (octets.empty())
        octets.push_back(0);
    writer.openType(octets);
}

template <class Decode>
void decodeOpenType(PerReader& reader, Decode&& decodeContent) {
    std::vector<std::uint8_t> joined;
    PerReader inner(reader.openType(joined), reader);
    decodeContent(inner);
    if (inner.failed())
        reader.fail();
}

// --- Any value ---
template <class Value>
constexpr bool fits(const schema::Type& type);
template <class Value>
void encodeValue(PerWriter& writer, const schema::Type& type, const Value& value);
template <class Value>
void decodeValue(PerReader& reader, const schema::Type& type, Value& value);

template <class Value>
constexpr bool fitsField(const schema::Field& field, bool added) {
    const bool mayBeMissing = field.optional || added;
    if constexpr (std::same_as<Value, bool>)
        return (field.type.kind == schema::Kind::null) == mayBeMissing && fits<Value>(field.type);
    return isOptional<Value> == mayBeMissing && fits<Value>(field.type);
}

template <class Structure, auto member>
constexpr Component component(std::string_view name) {
    using Value = std::remove_cvref_t<decltype(std::declval<Structure>().*member)>;
    return {
        name,
        &fitsField<Value>,
        [](const void* structure) {
            if constexpr (isOptional<Value> || std::same_as<Value, bool>)
                return static_cast<bool>(static_cast<const Structure*>(structure)->*member);
            return true;
        },
        [](PerWriter& writer, const schema::Type& type, const void* structure) {
            encodeValue(writer, type, static_cast<const Structure*>(structure)->*member);
        },
        [](PerReader& reader, const schema::Type& type, void* structure) {
            decodeValue(reader, type, static_cast<Structure*>(structure)->*member);
        },
    };
}

// Names in ASN.1 may have hyphens, which are underscores in the names of the members.
constexpr bool sameName(std::string_view member, std::string_view field) {
    return std::equal(member.begin(), member.end(), field.begin(), field.end(),
                      [](char left, char right) { return left == right || (left == '_' && right == '-'); });
}

template <class Structure>
consteval auto orderComponents() {
    constexpr const schema::Type& type = Mapping<Structure>::type;
    std::array<Component, type.fieldCount()> ordered{};
    for (const Component& component : Mapping<Structure>::components) {
        std::size_t index = 0;  // exceeds the table for an unknown name, which does not compile
        while (!sameName(component.name, type.field(index).name))
            ++index;
        if (!component.fits(type.field(index), index >= type.root.size()))
            throw "the member's type does not agree with the table";
        ordered[index] = component;
    }
    for (std::size_t index = 0; index < type.root.size(); ++index)
        if (ordered[index].name.empty() && !type.root[index].optional)
            throw "a component that is always there has no member";
    return ordered;
}
template <class Structure>
inline constexpr auto componentTable = orderComponents<Structure>();

template <class Choice, std::size_t index = 0>
consteval bool alternativesFit() {
    if constexpr (index == std::size(Choice::alternatives)) {
        return true;
    } else {
        using Content = std::variant_alternative_t<index + 1, typename Choice::Variant>;
        if constexpr (!NumberedAlternative<Content>)
            if (!fits<Content>(Mapping<Choice>::type.field(Choice::alternatives[index] - 1).type))
                return false;
        return alternativesFit<Choice, index + 1>();
    }
}

template <class Value>
constexpr bool fits(const schema::Type& type) {
    using schema::Kind;
    if constexpr (isOptional<Value>)
        return fits<typename Value::value_type>(type);
    else if constexpr (std::same_as<Value, bool>)
        return type.kind == Kind::boolean || type.kind == Kind::null;
    else if constexpr (std::is_integral_v<Value>)
        return type.kind == Kind::integer && type.lower >= std::int64_t{std::numeric_limits<Value>::min()} &&
               (sizeof(Value) == 8 || type.upper <= std::int64_t{std::numeric_limits<Value>::max()});
    else if constexpr (std::is_enum_v<Value>)
        return type.kind == Kind::choice;
    else if constexpr (fixedOctets<Value> != 0)
        return type.kind == Kind::octets && type.lower == fixedOctets<Value> && type.upper == fixedOctets<Value> &&
               startsAligned(type);
    else if constexpr (isList<Value>)
        return type.kind == Kind::sequenceOf && fits<typename Value::value_type>(*type.element);
    else if constexpr (std::same_as<Value, OctetString>)
        return type.kind == Kind::octets;
    else if constexpr (std::same_as<Value, std::string>)
        return (type.kind == Kind::octets && startsAligned(type)) || type.kind == Kind::text ||
               type.kind == Kind::generalString;
    else if constexpr (std::same_as<Value, std::u16string>)
        return type.kind == Kind::bmpString && startsAligned(type);
    else if constexpr (std::same_as<Value, BitString>)
        return type.kind == Kind::bits;
    else if constexpr (std::same_as<Value, ObjectIdentifier>)
        return type.kind == Kind::objectIdentifier;
    else
        return &type == &Mapping<Value>::type;
}

// The ASN.1 kind of the value in an Alternative, a NumberAlternative or a TextAlternative.
template <NumberedAlternative Content>
inline constexpr schema::Kind kindOf = schema::Kind::null;
template <>
inline constexpr schema::Kind kindOf<NumberAlternative> = schema::Kind::integer;
template <>
inline constexpr schema::Kind kindOf<TextAlternative> = schema::Kind::octets;

template <class Choice>
void encodeChoice(PerWriter& writer, const schema::Type& type, const Choice& choice) {
    const std::size_t alternative = alternativeOf(choice);
    if (alternative < 1 || alternative > type.fieldCount())
        return writer.fail();
    const schema::Type& contentType = type.field(alternative - 1).type;
    const auto encodeContent = [&](PerWriter& into) {
        std::visit(
            [&]<class Content>(const Content& content) {
                if constexpr (!NumberedAlternative<Content>)
                    encodeValue(into, contentType, content);
                else if (contentType.kind != kindOf<Content>)
                    into.fail();
                else if constexpr (std::same_as<Content, NumberAlternative>)
                    into.number(content.value, contentType);
                else if constexpr (std::same_as<Content, TextAlternative>)
                    encode(into, contentType, content.text);
            },
            choice);
    };
    writer.alternative(alternative, type);
    if (alternative > type.root.size())
        encodeOpenType(writer, encodeContent);
    else
        encodeContent(writer);
}

// Decodes the value of the alternative with this number into `choice`. If the phone does not read this alternative,
// skips the value and leaves `choice` unchanged.
template <std::size_t index = 1, class Choice>
void decodeContent(PerReader& reader, const schema::Type& type, std::uint16_t alternative, Choice& choice) {
    if constexpr (index == std::variant_size_v<typename Choice::Variant>) {
        skip(reader, type);
    } else {
        using Content = std::variant_alternative_t<index, typename Choice::Variant>;
        if constexpr (std::same_as<Content, NumberAlternative>) {
            if (type.kind == kindOf<Content>) {
                choice = NumberAlternative{alternative, static_cast<std::uint32_t>(reader.number(type))};
                return;
            }
        } else if constexpr (std::same_as<Content, TextAlternative>) {
            if (type.kind == kindOf<Content>) {
                TextAlternative text{alternative, {}};
                decode(reader, type, text.text);
                choice = std::move(text);
                return;
            }
        } else if (Choice::alternatives[index - 1] == alternative) {
            decodeValue(reader, type, choice.template emplace<index>());
            return;
        }
        decodeContent<index + 1>(reader, type, alternative, choice);
    }
}

template <class Choice>
void decodeChoice(PerReader& reader, const schema::Type& type, Choice& choice) {
    const PerReader::Alternative chosen = reader.alternative(type);
    const auto alternative = static_cast<std::uint16_t>(chosen.alternative);
    choice = Alternative{alternative};
    if (chosen.alternative > type.fieldCount())
        return reader.skipOpenType();
    const schema::Type& contentType = type.field(alternative - 1).type;
    if (chosen.added)
        decodeOpenType(reader, [&](PerReader& inner) { decodeContent(inner, contentType, alternative, choice); });
    else
        decodeContent(reader, contentType, alternative, choice);
}

template <class Value>
void encodeValue(PerWriter& writer, const schema::Type& type, const Value& value) {
    if constexpr (isOptional<Value>) {
        encodeValue(writer, type, *value);
    } else if constexpr (std::same_as<Value, bool>) {
        if (type.kind == schema::Kind::boolean)
            writer.flag(value);
    } else if constexpr (std::is_integral_v<Value>) {
        writer.number(value, type);
    } else if constexpr (std::is_enum_v<Value>) {
        encodeAlternative(writer, type, static_cast<std::size_t>(value));
    } else if constexpr (isList<Value>) {
        writer.sized(value.size(), type, [&](std::size_t first, std::size_t count) {
            for (std::size_t index = first; index < first + count; ++index)
                encodeValue(writer, *type.element, value[index]);
        });
    } else if constexpr (MappedSequence<Value>) {
        encodeSequence(writer, type, componentTable<Value>, &value);
    } else if constexpr (MappedChoice<Value>) {
        static_assert(alternativesFit<Value>());
        encodeChoice(writer, type, value);
    } else {
        encode(writer, type, value);
    }
}

template <class Value>
void decodeValue(PerReader& reader, const schema::Type& type, Value& value) {
    if (reader.failed())
        return;
    if constexpr (isOptional<Value>) {
        decodeValue(reader, type, value.emplace());
    } else if constexpr (std::same_as<Value, bool>) {
        value = type.kind == schema::Kind::null || reader.flag();
    } else if constexpr (std::is_integral_v<Value>) {
        const std::int64_t number = reader.number(type);
        if (!std::in_range<Value>(number))  // a later version of the protocol may allow larger numbers
            reader.fail();
        value = static_cast<Value>(number);
    } else if constexpr (std::is_enum_v<Value>) {
        value = static_cast<Value>(decodeAlternative(reader, type));
    } else if constexpr (fixedOctets<Value> != 0) {
        const auto octets = reader.octets(value.size());
        std::copy(octets.begin(), octets.end(), value.begin());
    } else if constexpr (isList<Value>) {
        reader.sized(type, [&](std::size_t count) {
            reader.charge(count * sizeof(typename Value::value_type));
            if (!reader.failed())
                value.reserve(value.size() + count);
            for (; count > 0 && !reader.failed(); --count)
                decodeValue(reader, *type.element, value.emplace_back());
        });
    } else if constexpr (MappedSequence<Value>) {
        decodeSequence(reader, type, componentTable<Value>, &value);
    } else if constexpr (MappedChoice<Value>) {
        decodeChoice(reader, type, value);
    } else {
        decode(reader, type, value);
    }
}

}  // namespace asn1

// --- Complete messages ---
template <class Message>
StackStatus asn1_encode_pdu(const Message& message, std::vector<std::uint8_t>& encoded) {
    encoded.clear();
    asn1::PerWriter writer(encoded);
    asn1::encodeValue(writer, asn1::Mapping<Message>::type, message);
    return writer.failed() ? stackUnencodable : stackSuccess;
}

template <class Message>
StackStatus asn1_decode_pdu(std::span<const std::uint8_t> encoded, Message& message) {
    message = {};
    asn1::PerReader reader(encoded);
    asn1::decodeValue(reader, asn1::Mapping<Message>::type, message);
    return reader.failed() ? stackMalformed : stackSuccess;
}

// --- One row for each structure: its name, its ASN.1 type and, for a sequence, its members in any order ---
#define MAP_TYPE(structure, table)                                 \
    template <>                                                    \
    struct Mapping<structure> {                                    \
        static constexpr const schema::Type& type = schema::table; \
    }
#define MAP_SEQUENCE(structure, table, ...)                                                                       \
    template <>                                                                                                   \
    struct Mapping<structure> {                                                                                   \
        using Structure = structure;                                                                              \
        static constexpr const schema::Type& type = schema::table;                                                \
        static constexpr Component components[] = {MAP_MEMBERS(__VA_ARGS__)};                                     \
        static void requireAllMembers(const Structure& all) { [[maybe_unused]] const auto& [__VA_ARGS__] = all; } \
    }

// Expands to a component() for each of up to 86 members.
#define MAP_MEMBERS(...) MAP_EXPAND(MAP_NEXT_MEMBER(__VA_ARGS__))
#define MAP_NEXT_MEMBER(member, ...) \
    component<Structure, &Structure::member>(#member), __VA_OPT__(MAP_AGAIN MAP_PARENTHESES(__VA_ARGS__))
#define MAP_AGAIN() MAP_NEXT_MEMBER
#define MAP_PARENTHESES ()
#define MAP_EXPAND(...) MAP_EXPAND3(MAP_EXPAND3(MAP_EXPAND3(MAP_EXPAND3(__VA_ARGS__))))
#define MAP_EXPAND3(...) MAP_EXPAND2(MAP_EXPAND2(MAP_EXPAND2(MAP_EXPAND2(__VA_ARGS__))))
#define MAP_EXPAND2(...) MAP_EXPAND1(MAP_EXPAND1(MAP_EXPAND1(MAP_EXPAND1(__VA_ARGS__))))
#define MAP_EXPAND1(...) __VA_ARGS__

// One row for each structure that is a complete message: instantiates the functions of pdu.h.
#define MAP_PDU(structure)                                                                              \
    template StackStatus asn1_encode_pdu(const structure& message, std::vector<std::uint8_t>& encoded); \
    template StackStatus asn1_decode_pdu(std::span<const std::uint8_t> encoded, structure& message)

/*
 * Translates values between C++ types and the bits of packed ASN.1 messages, guided by the schema
 * type passed along. The simple overloads give sized() a callback that handles a range of units;
 * the decoders append, so a value may arrive in several parts. Sequences go through a table of
 * function pointers, with one entry per component. Errors are not returned but recorded in the
 * reader or writer, so loops that read unit by unit test failed(), and callers have to check it at
 * the end.
 */
#include "platform/h323/asn1/mapping.h"

#include <algorithm>

namespace asn1 {

// --- Octets and bits ---
void encode(PerWriter& writer, const schema::Type& type, std::span<const std::uint8_t> value) {
    writer.sized(value.size(), type, [&](std::size_t first, std::size_t count) {
        if (startsAligned(type))
            return writer.octets(value.subspan(first, count));
        for (const std::uint8_t octet : value.subspan(first, count))
            writer.bits(octet, 8);
    });
}

void decode(PerReader& reader, const schema::Type& type, OctetString& value) {
    reader.sized(type, [&](std::size_t count) {
        if (!startsAligned(type)) {
            // Without the test of failed(), a large count from a damaged message would go on
            // filling the value after the input has run out.
            for (; count > 0 && !reader.failed(); --count)
                value.push_back(reader.bits(8));
            return;
        }
        const auto octets = reader.octets(count);
        value.insert(value.end(), octets.begin(), octets.end());
    });
}

void encode(PerWriter& writer, const schema::Type& type, const BitString& value) {
    // Ensures that the index bit / 8 below stays inside the octets: 12 bits need exactly 2 of
    // them.
    if (value.octets.size() != (value.bits + 7) / 8)
        return writer.fail();
    writer.sized(value.bits, type, [&](std::size_t first, std::size_t count) {
        if (startsAligned(type) && count > 0)
            writer.align();
        // The last octet may be partly used, with its bits at the top: for 12 bits, the second
        // round writes the upper 4, so 0xA0 goes out as 0xA. `first` must be a multiple of 8, or
        // the wrong bits would be taken.
        for (std::size_t bit = first; bit < first + count; bit += 8) {
            const unsigned used = std::min<std::size_t>(8, first + count - bit);
            writer.bits(value.octets[bit / 8] >> (8 - used), used);
        }
    });
}

void decode(PerReader& reader, const schema::Type& type, BitString& value) {
    reader.sized(type, [&](std::size_t count) {
        if (startsAligned(type) && count > 0)
            reader.align();
        for (; count > 0 && !reader.failed(); count -= std::min<std::size_t>(8, count)) {
            const unsigned used = std::min<std::size_t>(8, count);
            // Moves a short last group to the top of its octet, the layout that encode() expects:
            // the 4 bits 0xA become 0xA0.
            value.octets.push_back(reader.bits(used) << (8 - used));
            value.bits += used;
        }
    });
}

// --- Texts ---
void encode(PerWriter& writer, const schema::Type& type, const std::string& value) {
    if (type.kind != schema::Kind::text)
        return encode(writer, type, std::span(reinterpret_cast<const std::uint8_t*>(value.data()), value.size()));
    writer.sized(value.size(), type, [&](std::size_t first, std::size_t count) {
        if (startsAligned(type) && count > 0)
            writer.align();
        for (const char character : std::string_view(value).substr(first, count)) {
            const std::size_t code =
                type.alphabet.empty() ? static_cast<std::uint8_t>(character) : type.alphabet.find(character);
            // Covers two cases: a character outside ASCII, and one that the alphabet lacks, for
            // which find() returns npos.
            if (code > 127)
                writer.fail();
            writer.bits(code, unitBits(type));
        }
    });
}

void decode(PerReader& reader, const schema::Type& type, std::string& value) {
    if (type.kind != schema::Kind::text) {
        reader.sized(type, [&](std::size_t count) {
            const auto octets = reader.octets(count);
            value.append(octets.begin(), octets.end());
        });
        return;
    }
    reader.sized(type, [&](std::size_t count) {
        if (startsAligned(type) && count > 0)
            reader.align();
        for (; count > 0 && !reader.failed(); --count) {
            const std::size_t code = reader.bits(unitBits(type));
            if (type.alphabet.empty())
                value.push_back(static_cast<char>(code));
            else if (code < type.alphabet.size())
                value.push_back(type.alphabet[code]);
            else
                reader.fail();
        }
    });
}

void encode(PerWriter& writer, const schema::Type& type, const std::u16string& value) {
    writer.sized(value.size(), type, [&](std::size_t first, std::size_t count) {
        if (count > 0)
            writer.align();
        for (const char16_t character : std::u16string_view(value).substr(first, count))
            writer.bits(character, 16);
    });
}

void decode(PerReader& reader, const schema::Type& type, std::u16string& value) {
    reader.sized(type, [&](std::size_t count) {
        const auto octets = reader.octets(2 * count);
        for (std::size_t index = 0; index + 1 < octets.size(); index += 2)
            value.push_back(static_cast<char16_t>(octets[index] << 8 | octets[index + 1]));
    });
}

// --- Object identifiers: the first two arcs share a subidentifier, and each is written in groups of seven bits ---
void encode(PerWriter& writer, const schema::Type& type, const ObjectIdentifier& value) {
    const auto& arcs = value.arcs;
    // The shared number is 40 * first + second. Limiting the second arc to 39 below 0 and 1 keeps
    // it reversible: {1, 39} gives 79 and {2, 0} gives 80.
    if (arcs.size() < 2 || arcs[0] > 2 || (arcs[0] < 2 && arcs[1] > 39))
        return writer.fail();
    OctetString octets;
    for (std::size_t index = 1; index < arcs.size(); ++index) {
        const std::uint64_t number = arcs[index] + (index == 1 ? std::uint64_t{40} * arcs[0] : 0);
        // Rounds up to whole groups: 2250 has 12 bits and takes 2, written as 0x91 0x4A. Zero has
        // no bits but still needs one octet.
        const int groups = number == 0 ? 1 : (std::bit_width(number) + 6) / 7;
        for (int group = groups - 1; group >= 0; --group)
            octets.push_back((number >> (7 * group) & 0x7F) | (group > 0 ? 0x80 : 0));
    }
    encode(writer, type, std::span<const std::uint8_t>(octets));
}

void decode(PerReader& reader, const schema::Type& type, ObjectIdentifier& value) {
    OctetString octets;
    decode(reader, type, octets);
    if (octets.empty() || octets.back() & 0x80)
        return reader.fail();
    constexpr std::uint64_t largest = std::numeric_limits<std::uint32_t>::max();
    std::uint64_t number = 0;
    for (const std::uint8_t octet : octets) {
        // No identifier known to the phone has such a large arc, so the clamped value matches none of them.
        number = std::min(number << 7 | (octet & 0x7F), largest);
        if (octet & 0x80)
            continue;
        if (value.arcs.empty()) {
            // Below 2, the second arc may exceed 39, so the quotient is capped: 1079 / 40 is 26,
            // but the number stands for {2, 999}.
            const std::uint64_t first = std::min<std::uint64_t>(number / 40, 2);
            value.arcs.push_back(first);
            number -= 40 * first;
        }
        value.arcs.push_back(number);
        number = 0;
    }
}

// --- Choices whose alternatives are NULL ---
void encodeAlternative(PerWriter& writer, const schema::Type& choice, std::size_t alternative) {
    if (alternative < 1 || alternative > choice.fieldCount())
        return writer.fail();
    const auto encodeNothing = [&type = choice.field(alternative - 1).type](PerWriter& into) {
        if (type.kind == schema::Kind::sequenceOf)
            into.sized(0, type, [](std::size_t, std::size_t) {});
        else if (type.kind != schema::Kind::null)
            into.fail();
    };
    writer.alternative(alternative, choice);
    // Additions go into an open type, whose length lets a receiver that does not know the
    // alternative skip it.
    if (alternative > choice.root.size())
        encodeOpenType(writer, encodeNothing);
    else
        encodeNothing(writer);
}

std::size_t decodeAlternative(PerReader& reader, const schema::Type& choice) {
    const PerReader::Alternative chosen = reader.alternative(choice);
    if (chosen.added)
        reader.skipOpenType();
    else if (!reader.failed())
        skip(reader, choice.root[chosen.alternative - 1].type);
    return chosen.alternative;
}

// --- Sequences ---
void encodeSequence(PerWriter& writer, const schema::Type& type, ComponentTable components, const void* structure) {
    const auto present = [&](std::size_t index) {
        return components[index].hasMember() && components[index].present(structure);
    };

    // Trailing unused additions are omitted, as in a message of an earlier version.
    std::size_t end = components.size();
    // With 5 root components and 8 in all, of which only the sixth is present, `end` falls from 8
    // to 6 and one addition is announced.
    while (end > type.root.size() && !present(end - 1))
        --end;
    const bool extended = end > type.root.size();

    if (type.extensible)
        writer.flag(extended);
    for (std::size_t index = 0; index < type.root.size(); ++index)
        if (type.root[index].optional)
            writer.flag(present(index));
    // A mandatory component has a member, as orderComponents() sees to, so its function pointers
    // are set.
    for (std::size_t index = 0; index < type.root.size(); ++index)
        if (!type.root[index].optional || present(index))
            components[index].encode(writer, type.root[index].type, structure);
    if (!extended)
        return;

    writer.additionCount(end - type.root.size());
    // All flags come before the first value. An absent addition in front of a present one still
    // gets its flag, since the position identifies it.
    for (std::size_t index = type.root.size(); index < end; ++index)
        writer.flag(present(index));
    for (std::size_t index = type.root.size(); index < end; ++index)
        if (present(index))
            encodeOpenType(
                writer, [&](PerWriter& inner) { components[index].encode(inner, type.field(index).type, structure); });
}

void decodeSequence(PerReader& reader, const schema::Type& type, ComponentTable components, void* structure) {
    // Types without an extension marker have no such bit; reading one would shift everything after
    // it.
    const bool extended = type.extensible && reader.flag();
    // Bit n stands for root component n. It must be set for mandatory components too, because a
    // clear bit passes over the component.
    const std::uint64_t present = reader.components(type);
    for (std::size_t index = 0; index < type.root.size() && !reader.failed(); ++index) {
        if (!(present >> index & 1))
            continue;
        // A component without a member still has to be consumed, or the next one would start at
        // the wrong bit.
        if (components[index].hasMember())
            components[index].decode(reader, type.root[index].type, structure);
        else
            skip(reader, type.root[index].type);
    }
    if (!extended || reader.failed())
        return;

    const std::vector<bool> added = reader.additions();
    for (std::size_t addition = 0; addition < added.size() && !reader.failed(); ++addition) {
        const std::size_t index = type.root.size() + addition;
        if (!added[addition])
            continue;
        // A later version of the protocol may send more additions than the table has entries.
        // Their length suffices to skip them.
        if (index < components.size() && components[index].hasMember())
            decodeOpenType(
                reader, [&](PerReader& inner) { components[index].decode(inner, type.field(index).type, structure); });
        else
            reader.skipOpenType();
    }
}

}  // namespace asn1

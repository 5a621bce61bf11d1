// Converts between the attributes of a transform as they are in a message (DataAttributes) and a struct with a member
// for each, by a table. The template parameter `Attributes` is that struct, for example Phase1Attributes.
#pragma once

#include <set>
#include <span>

#include "manager/vpn/ike/message/isakmpMessage.h"

struct Lifetime {  // 0 for no limit
    uint32_t seconds = 0;
    uint32_t kilobytes = 0;

    bool operator==(const Lifetime&) const = default;
};

// Returns the shorter limit in each unit.
inline Lifetime shorterOf(const Lifetime& one, const Lifetime& other) {
    const auto shorter = [](uint32_t a, uint32_t b) { return a == 0 ? b : b == 0 ? a : std::min(a, b); };
    return {shorter(one.seconds, other.seconds), shorter(one.kilobytes, other.kilobytes)};
}

template <typename Attributes>
struct AttributeMember {
    uint16_t type;
    uint16_t Attributes::*member;
};

// Marks the position of the lifetime in a table. The lifetime consists of several attributes, so it has no member.
template <typename Attributes>
constexpr AttributeMember<Attributes> LIFETIME{0, nullptr};

enum LifetimeUnit : uint16_t { LIFE_IN_SECONDS = 1, LIFE_IN_KILOBYTES = 2 };

// Each limit is a pair of attributes, the unit and then the duration. Returns std::nullopt if a pair is incomplete, or
// if a unit is unknown or occurs twice.
inline std::optional<Lifetime> readLifetime(const DataAttributes& attributes, uint16_t unitType,
                                            uint16_t durationType) {
    Lifetime lifetime;
    std::set<uint32_t> seen;
    for (size_t index = 0; index < attributes.size(); index++) {
        if (attributes[index].type == durationType)
            return std::nullopt;
        if (attributes[index].type != unitType)
            continue;
        const uint32_t unit = attributes[index].number();
        if (++index == attributes.size() || attributes[index].type != durationType || !seen.insert(unit).second)
            return std::nullopt;
        if (unit == LIFE_IN_SECONDS)
            lifetime.seconds = attributes[index].number();
        else if (unit == LIFE_IN_KILOBYTES)
            lifetime.kilobytes = attributes[index].number();
        else
            return std::nullopt;
    }
    return lifetime;
}

template <typename Attributes>
struct AttributeTable {
    std::span<const AttributeMember<Attributes>> members;  // in the order for write()
    uint16_t lifetimeUnit;
    uint16_t lifetimeDuration;

    struct Values {
        Attributes attributes;
        Lifetime lifetime;
    };

    // Ignores attributes that are not in the table. Returns std::nullopt if one occurs twice or is not basic.
    std::optional<Values> read(const DataAttributes& attributes) const {
        const auto lifetime = readLifetime(attributes, lifetimeUnit, lifetimeDuration);
        if (!lifetime)
            return std::nullopt;
        Values values{.lifetime = *lifetime};
        std::set<uint16_t> seen;
        for (const DataAttribute& attribute : attributes) {
            for (const AttributeMember<Attributes>& member : members) {
                if (!member.member || member.type != attribute.type)
                    continue;
                if (!attribute.isBasic || !seen.insert(attribute.type).second)
                    return std::nullopt;
                values.attributes.*member.member = static_cast<uint16_t>(attribute.number());
            }
        }
        return values;
    }

    // Omits members that are 0.
    DataAttributes write(const Attributes& values, const Lifetime& lifetime) const {
        DataAttributes attributes;
        const auto addLifetime = [&](LifetimeUnit unit, uint32_t duration) {
            if (duration == 0)
                return;
            attributes.push_back(DataAttribute::ofBasic(lifetimeUnit, unit));
            attributes.push_back(DataAttribute::ofNumber(lifetimeDuration, duration));
        };
        for (const AttributeMember<Attributes>& member : members) {
            if (!member.member) {
                addLifetime(LIFE_IN_SECONDS, lifetime.seconds);
                addLifetime(LIFE_IN_KILOBYTES, lifetime.kilobytes);
            } else if (values.*member.member != 0) {
                attributes.push_back(DataAttribute::ofBasic(member.type, values.*member.member));
            }
        }
        return attributes;
    }
};

// Reads and writes the attributes of an offer's transform by a table, which names a member of a plain struct for each.
// That struct is the parameter `Method`: a Phase1Method, for example.
#pragma once

#include <set>
#include <span>

#include "manager/vpn/ike/message/isakmpMessage.h"

struct Lifetime {  // 0: no limit
    uint32_t seconds = 0;
    uint32_t kilobytes = 0;

    bool operator==(const Lifetime&) const = default;
};

// The shorter of the two in each unit.
inline Lifetime shorterOf(const Lifetime& one, const Lifetime& other) {
    const auto shorter = [](uint32_t a, uint32_t b) { return a == 0 ? b : b == 0 ? a : std::min(a, b); };
    return {shorter(one.seconds, other.seconds), shorter(one.kilobytes, other.kilobytes)};
}

template <typename Method>
struct AttributeMember {
    uint16_t type;
    uint16_t Method::*member;  // null: the lifetime is written at this place
};

enum LifetimeUnit : uint16_t { LIFE_IN_SECONDS = 1, LIFE_IN_KILOBYTES = 2 };

// Each limit is a pair of attributes: the unit, then the duration. Without any pair there is no limit. None: half of a
// pair is missing, or a unit is unknown or comes twice.
inline std::optional<Lifetime> readLifetime(const DataAttributes& attributes, uint16_t unitType,
                                            uint16_t durationType) {
    Lifetime lifetime;
    std::set<uint32_t> seen;
    for (size_t place = 0; place < attributes.size(); place++) {
        if (attributes[place].type == durationType)
            return std::nullopt;
        if (attributes[place].type != unitType)
            continue;
        const uint32_t unit = attributes[place].number();
        if (++place == attributes.size() || attributes[place].type != durationType || !seen.insert(unit).second)
            return std::nullopt;
        if (unit == LIFE_IN_SECONDS)
            lifetime.seconds = attributes[place].number();
        else if (unit == LIFE_IN_KILOBYTES)
            lifetime.kilobytes = attributes[place].number();
        else
            return std::nullopt;
    }
    return lifetime;
}

template <typename Method>
struct AttributeTable {
    std::span<const AttributeMember<Method>> members;  // in the order in which they are written
    uint16_t lifetimeUnit;
    uint16_t lifetimeDuration;

    struct Values {
        Method method;
        Lifetime lifetime;
    };

    // Ignores attributes that are not in the table. None: one comes twice, or has a wrong form.
    std::optional<Values> read(const DataAttributes& attributes) const {
        const auto lifetime = readLifetime(attributes, lifetimeUnit, lifetimeDuration);
        if (!lifetime)
            return std::nullopt;
        Values values{.lifetime = *lifetime};
        std::set<uint16_t> seen;
        for (const DataAttribute& attribute : attributes) {
            for (const AttributeMember<Method>& member : members) {
                if (!member.member || member.type != attribute.type)
                    continue;
                if (!attribute.isShort || !seen.insert(attribute.type).second)
                    return std::nullopt;
                values.method.*member.member = static_cast<uint16_t>(attribute.number());
            }
        }
        return values;
    }

    // Members that are 0 are left out.
    DataAttributes write(const Method& method, const Lifetime& lifetime) const {
        DataAttributes attributes;
        const auto addLifetime = [&](LifetimeUnit unit, uint32_t duration) {
            if (duration == 0)
                return;
            attributes.push_back(DataAttribute::ofShort(lifetimeUnit, unit));
            attributes.push_back(DataAttribute::ofNumber(lifetimeDuration, duration));
        };
        for (const AttributeMember<Method>& member : members) {
            if (!member.member) {
                addLifetime(LIFE_IN_SECONDS, lifetime.seconds);
                addLifetime(LIFE_IN_KILOBYTES, lifetime.kilobytes);
            } else if (method.*member.member != 0) {
                attributes.push_back(DataAttribute::ofShort(member.type, method.*member.member));
            }
        }
        return attributes;
    }
};

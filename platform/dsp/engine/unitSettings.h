// The last value of all that a unit has been told.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/dsp/unitElements.h"
#include "platform/octets/octetReader.h"

class UnitSettings {
public:
    void set(UnitParameter parameter, uint32_t value);
    std::optional<uint32_t> get(UnitParameter parameter) const;
    float gain(UnitParameter parameter) const;
    UnitPath path() const;

    // False, and nothing has changed, for octets that are no table.
    bool applyTable(OctetView octets);
    bool storeTable(ElementId number, OctetView octets);

    std::map<std::string, std::string> named;

private:
    using Table = std::vector<std::pair<UnitParameter, uint32_t>>;
    static std::optional<Table> readTable(OctetView octets);
    void apply(const Table& table);

    struct Hash {
        size_t operator()(UnitParameter parameter) const { return uint64_t{parameter.element} << 32 | parameter.id; }
    };
    std::unordered_map<UnitParameter, uint32_t, Hash> m_values;  // some thousand, of which each frame asks for a dozen
    std::map<ElementId, Table> m_tables;
};

// The last value of all that a unit has been told.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "platform/dsp/unitElements.h"
#include "platform/octets/octetReader.h"

class UnitSettings {
public:
    void set(UnitParameter parameter, uint32_t value);
    std::optional<uint32_t> get(UnitParameter parameter) const;
    float gain(UnitParameter parameter) const;
    VoicePath path() const;

    // False, and nothing has changed, for octets that are no table.
    bool applyTable(OctetView octets);
    bool storeTable(ElementId number, OctetView octets);

    std::map<std::string, std::string> named;

private:
    using Table = std::vector<std::pair<UnitParameter, uint32_t>>;
    static std::optional<Table> readTable(OctetView octets);
    void apply(const Table& table);

    std::map<UnitParameter, uint32_t> m_values;
    std::map<ElementId, Table> m_tables;
};

// The parameters of a unit of the DSP (UnitType in unitLibrary.h).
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
    std::optional<uint32_t> get(UnitParameter parameter) const;  // std::nullopt if never set
    float gain(UnitParameter parameter) const;                   // in units of UNITY_GAIN; 1 if never set
    UnitPath path() const;                                       // the transducer for the voice

    // Sets all parameters of a table. Returns false if the table is malformed, and changes nothing then.
    bool applyTable(OctetView octets);
    // Stores a transducer's table, which set() applies whenever it selects this transducer by UNIT_PATH. `number` is
    // tableNumberOf(path). Returns false if the table is malformed.
    bool storeTable(ElementId number, OctetView octets);

    std::map<std::string, std::string> named;  // parameters set by name, as "element.parameter"; only stored

private:
    using Table = std::vector<std::pair<UnitParameter, uint32_t>>;
    static std::optional<Table> readTable(OctetView octets);
    void apply(const Table& table);

    struct Hash {
        size_t operator()(UnitParameter parameter) const { return uint64_t{parameter.element} << 32 | parameter.id; }
    };
    std::unordered_map<UnitParameter, uint32_t, Hash> m_values;  // thousands, of which each frame looks up a dozen
    std::map<ElementId, Table> m_tables;
};

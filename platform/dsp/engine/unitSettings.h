// The parameters of a unit of the DSP, as they were last set. A unit is a part of the DSP, such as that for the
// transducers (UnitType in unitLibrary.h).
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
    std::optional<uint32_t> get(UnitParameter parameter) const;  // none: it was never set
    float gain(UnitParameter parameter) const;  // the value divided by UNITY_GAIN; 1 if it was never set
    UnitPath path() const;                      // the transducer that has the voice; PATH_NONE: none has it

    // A table is a list of parameters with their values. False: the octets are no table, and nothing has changed.
    bool applyTable(OctetView octets);
    // Keeps a transducer's table for later: set() applies it whenever it selects this transducer by UNIT_PATH. `number`
    // is storedTableOf(path). False: the octets are no table.
    bool storeTable(ElementId number, OctetView octets);

    std::map<std::string, std::string> named;  // what was set by names, as "element.parameter"; only stored

private:
    using Table = std::vector<std::pair<UnitParameter, uint32_t>>;
    static std::optional<Table> readTable(OctetView octets);
    void apply(const Table& table);

    struct Hash {
        size_t operator()(UnitParameter parameter) const { return uint64_t{parameter.element} << 32 | parameter.id; }
    };
    std::unordered_map<UnitParameter, uint32_t, Hash> m_values;  // some thousand; each frame looks up a dozen
    std::map<ElementId, Table> m_tables;
};

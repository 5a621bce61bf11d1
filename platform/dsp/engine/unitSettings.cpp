/*
 * Turns parameter tables into octets and back, and holds the current values of one unit beside the
 * tables stored for its transducers. Octets are parsed completely before anything changes, so a
 * malformed table leaves both the values and the stored tables as they were. Storing a table does
 * not affect the values. It takes effect when set() selects the transducer, whose table is then
 * copied over the current values.
 */
#include "platform/dsp/engine/unitSettings.h"

#include "platform/dsp/unitLibrary.h"

namespace {

// Each record of a table starts with a 16-bit word: the low bits are the kind of record, the others the element.
constexpr int KIND_BITS = 5;
constexpr uint16_t KIND_SET = 10, KIND_END = 31;

}  // namespace

void ParameterTable::add(UnitParameter parameter, uint32_t value) {
    // The word leaves 11 bits for the element and the record 16 bits for the id. {161, 0xA004}
    // gives 161 << 5 | 10 = 0x142A, so the record starts with 2A 14 04 A0.
    m_records.littleEndian(parameter.element << KIND_BITS | KIND_SET, 2).littleEndian(parameter.id, 2);
    m_records.littleEndian(value, 4);
}

std::vector<uint8_t> ParameterTable::octets() const {
    // The end is added to a copy, so more parameters can be added afterwards.
    return OctetWriter(m_records).littleEndian(KIND_END, 2).take();
}

std::optional<UnitSettings::Table> UnitSettings::readTable(OctetView octets) {
    Table table;
    for (OctetReader reader(octets); !reader.atEnd();) {
        const auto head = static_cast<uint16_t>(reader.littleEndian(2));
        // The end word counts only as the last two octets. If more follows, the next test rejects
        // it, as 31 is not KIND_SET. Octets without an end word, also empty ones, leave the loop
        // and are malformed.
        if (head == KIND_END && reader.atEnd())
            return table;
        if (head % (1 << KIND_BITS) != KIND_SET)
            break;
        const UnitParameter parameter{static_cast<ElementId>(head >> KIND_BITS),
                                      static_cast<uint32_t>(reader.littleEndian(2))};
        table.emplace_back(parameter, reader.littleEndian(4));
    }
    return std::nullopt;
}

void UnitSettings::apply(const Table& table) {
    for (const auto& [parameter, value] : table)
        m_values[parameter] = value;
}

bool UnitSettings::applyTable(OctetView octets) {
    const auto table = readTable(octets);
    if (table)
        apply(*table);
    return table.has_value();
}

bool UnitSettings::storeTable(ElementId number, OctetView octets) {
    const auto table = readTable(octets);
    if (table)
        m_tables[number] = *table;
    return table.has_value();
}

void UnitSettings::set(UnitParameter parameter, uint32_t value) {
    // The value must be stored first, because path() reads it back.
    m_values[parameter] = value;
    if (parameter == UNIT_PATH && path() != PATH_NONE)
        apply(m_tables[tableNumberOf(path())]);
}

std::optional<uint32_t> UnitSettings::get(UnitParameter parameter) const {
    const auto found = m_values.find(parameter);
    return found == m_values.end() ? std::nullopt : std::optional(found->second);
}

float UnitSettings::gain(UnitParameter parameter) const {
    // The value is read as signed: 0x400 gives 0.5, and 0xFFFFF800 gives -1.
    return static_cast<float>(static_cast<int32_t>(get(parameter).value_or(UNITY_GAIN))) / UNITY_GAIN;
}

UnitPath UnitSettings::path() const {
    const uint32_t path = get(UNIT_PATH).value_or(PATH_NONE);
    // Values above 3 can be stored by set(), but count as no transducer here.
    return path <= PATH_HANDS_FREE ? static_cast<UnitPath>(path) : PATH_NONE;
}

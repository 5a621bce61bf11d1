#include "manager/audio/adaptor/tunedBlocks.h"

void TunedBlocks::add(const BlockLayout& layout, const TuningRecords& records) {
    for (const BlockGroup& group : layout) {
        const auto found = records.find(group.type);
        const auto given = found == records.end() ? std::span<const CAudioParameter>() : found->second;
        if (group.incompleteTuning == BlockGroup::SKIP_GROUP && given.size() < group.instances.size())
            continue;
        for (size_t i = 0; i < group.instances.size(); ++i)
            m_blocks.push_back({elementOf(group.type, group.instances[i]),
                                i < given.size() ? given[i] : CAudioParameter(group.type),
                                group.instances[i] == group.stepped});
    }
}

// Only in these lists is the value selected by a step. Of any other list, the DSP gets the first value.
bool TunedBlocks::Block::hasSteps(const Field& field) const {
    constexpr size_t AGC_RANGES = 4;
    if (!isStepped || field.form != Field::STEPS)
        return false;
    const size_t count = record[field].size();
    return record.type == BlockType::AG3 ? count == AGC_RANGES : record.type == BlockType::ACL ? count > 0 : count > 1;
}

ParameterTable TunedBlocks::table() const {
    ParameterTable table;
    for (const Block& block : m_blocks) {
        for (const Field& field : fieldsOf(block.record.type)) {
            const CAudioParameter::Values& values = block.record[field];
            const UnitParameter parameter{block.element, field.parameter};
            if (field.form == Field::WORDS)
                for (uint32_t i = 0; i < values.size(); ++i)
                    table.add({block.element, field.parameter + i * field.stride}, values[i]);
            else if (field.form == Field::SIGNED)
                table.add(parameter, static_cast<int16_t>(values[0]));
            else if (field.form != Field::COEFFICIENTS && !block.hasSteps(field))
                table.add(parameter, values.empty() ? 0 : values[0]);
        }
    }
    return table;
}

void TunedBlocks::writeCoefficients(int unit) const {
    for (const Block& block : m_blocks) {
        for (const Field& field : fieldsOf(block.record.type)) {
            const CAudioParameter::Values& words = block.record[field];
            if (field.form != Field::COEFFICIENTS || words.empty() || words.size() > field.length)
                continue;
            p_duasync_WriteMemoryReq(p_duasync_AddressReq({block.element, field.parameter}), words);
            p_duasync_UnitSetReq(unit, {block.element, BLOCK_SWITCH}, BLOCK_ON);
        }
    }
}

// An adder has one list of steps for both inputs. If the file has one for each input, that of VOL1 is used.
std::span<const uint32_t> TunedBlocks::stepsOf(UnitParameter parameter) const {
    std::span<const uint32_t> steps;
    for (const Block& block : m_blocks)
        for (const Field& field : fieldsOf(block.record.type))
            if (block.element == parameter.element && block.hasSteps(field) &&
                (field.parameter == parameter.id || field.block == BlockType::ADD))
                steps = block.record[field];
    return steps;
}

uint32_t TunedBlocks::valueAtStep(UnitParameter parameter, size_t step) const {
    const auto steps = stepsOf(parameter);
    return step < steps.size() ? steps[step] : 0;
}

// Blocks of the DSP, each with the record of the tuning files that tunes it.
#pragma once

#include "manager/audio/tuning/tuningParams.h"
#include "platform/dsp/unitLibrary.h"

// Instances of one block type. The first record of the type tunes the first instance, the second record the second, and
// so on.
struct BlockGroup {
    enum Need {       // what happens when the tuning has fewer records than there are instances
        ALL_RECORDS,  // the whole group is left out, and keeps the DSP's own values
        NO_RECORDS,   // an instance without a record gets the initial values of blockFields.def
    };
    static constexpr int NONE = -1;

    BlockType type;
    std::vector<int> instances;
    Need need = ALL_RECORDS;
    int stepped = NONE;  // the instance whose values depend on a step that is chosen at run time, such as a volume
};
using BlockLayout = std::vector<BlockGroup>;

class TunedBlocks {
public:
    void add(const BlockLayout& layout, const TuningRecords& records);  // adds the blocks, each with its record
    size_t size() const { return m_blocks.size(); }

    ParameterTable table() const;  // every value but coefficients and those that are chosen by a step
    // Writes the coefficients of the filters into the DSP, and switches these filters on. `unit` is the id of the DSP's
    // hands-free unit.
    void writeCoefficients(int unit) const;

    // Whether this parameter's value is chosen by a step.
    bool hasSteps(UnitParameter parameter) const { return !stepsOf(parameter).empty(); }
    uint32_t valueAtStep(UnitParameter parameter, size_t step) const;  // 0: there is no such step

private:
    struct Block {
        ElementId element;
        CAudioParameter record;
        bool isStepped;

        bool hasSteps(const Field& field) const;
    };
    std::span<const uint32_t> stepsOf(UnitParameter parameter) const;

    std::vector<Block> m_blocks;
};

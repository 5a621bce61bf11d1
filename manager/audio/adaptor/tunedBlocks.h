// Blocks of the DSP, each with its record from the tuning files. A unit of the DSP, such as the hands-free unit,
// consists of elements; a block is one of these elements.
#pragma once

#include "manager/audio/tuning/tuningParams.h"
#include "platform/dsp/unitLibrary.h"

// Instances of one block type. The records of this type are assigned to them in order.
struct BlockGroup {
    // What happens if the tuning has fewer records than there are instances.
    enum IncompleteTuning {
        SKIP_GROUP,    // all instances keep the DSP's own values
        USE_DEFAULTS,  // instances without a record get the initial values of blockFields.def
    };
    static constexpr int NONE = -1;

    BlockType type;
    std::vector<int> instances;
    IncompleteTuning incompleteTuning = SKIP_GROUP;
    int stepped = NONE;  // the instance with a list of values, one for each step of a volume or the like
};
using BlockLayout = std::vector<BlockGroup>;

class TunedBlocks {
public:
    void add(const BlockLayout& layout, const TuningRecords& records);
    size_t size() const { return m_blocks.size(); }

    ParameterTable table() const;  // all values except coefficients and those that are selected by a step
    // Writes the filter coefficients to the DSP, and switches these filters on. `unit` is the id of the DSP's
    // hands-free unit.
    void writeCoefficients(int unit) const;

    // Returns whether this parameter's value is selected by a step.
    bool hasSteps(UnitParameter parameter) const { return !stepsOf(parameter).empty(); }
    uint32_t valueAtStep(UnitParameter parameter, size_t step) const;  // 0 if there is no such step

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

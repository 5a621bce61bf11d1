// Blocks of the DSP, each with the record that tunes it.
#pragma once

#include "manager/audio/tuning/tuningParams.h"
#include "platform/dsp/unitLibrary.h"

// The records of a type tune these instances, one after the other.
struct BlockGroup {
    enum Need {
        ALL_RECORDS,  // with fewer, the DSP keeps its own values for the whole group
        NO_RECORDS,   // a missing one has its initial values
    };
    static constexpr int NONE = -1;

    BlockType type;
    std::vector<int> instances;
    Need need = ALL_RECORDS;
    int stepped = NONE;  // the instance whose lists are chosen from at run time: a volume, a gain
};
using BlockLayout = std::vector<BlockGroup>;

class TunedBlocks {
public:
    void add(const BlockLayout& layout, const TuningRecords& records);
    size_t size() const { return m_blocks.size(); }

    ParameterTable table() const;  // all but coefficients and steps
    void writeCoefficients(int unit) const;

    bool hasSteps(UnitParameter parameter) const { return !stepsOf(parameter).empty(); }
    uint32_t step(UnitParameter parameter, size_t index) const;  // 0 for one that is missing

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

// The types of processing block in the DSP's hands-free unit, such as equalizers and gain controls: where each block
// lies, and the fields that tune it.
#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "platform/dsp/unitElements.h"

// Each type has the name of its element in a tuning file.
enum class BlockType { ACL, ADD, AG3, C2S, DN2, EAC, EEQ, EQU, FIR, FNR, HPF, IPI, OPI, SMU, SSR, SSW, UP2, V2 };
std::optional<BlockType> blockTypeNamed(std::string_view name);

// Where the DSP has this block. `instance` counts the blocks of its type from 0, and must be one that the DSP has.
ElementId elementOf(BlockType type, int instance);

// Every block has this parameter. A block takes new coefficients when it is switched on, also if it was on before.
inline constexpr uint32_t BLOCK_SWITCH = 0x2000;
enum BlockSwitch : uint32_t { BLOCK_OFF = 0, BLOCK_ON = 20 };

struct Field {
    enum Form {
        SIGNED,        // one value of 16 bits
        UNSIGNED,      // one value of 16 bits
        WORD,          // one value of 32 bits
        WIDE_WORD,     // one value of 32 bits. A file may give more bits, of which the lower 32 count
        STEPS,         // values of 16 bits: a single one, or one for each step of, say, a volume
        COEFFICIENTS,  // at most `length` words, for the DSP's memory at the address that the parameter holds
        WORDS,         // exactly `length` words, for as many parameters, whose numbers lie `stride` apart
    };

    BlockType block;
    std::string_view name;  // of its element in a tuning file
    uint32_t parameter;     // its number in the DSP
    Form form;
    uint32_t initial;  // the value while no file gives one; a list of STEPS or COEFFICIENTS is then empty
    size_t length = 0;
    uint32_t stride = 0;
};
std::span<const Field> fieldsOf(BlockType type);

// The processing blocks of the DSP's hands-free unit, such as equalisers and gain controls: their element ids, and the
// fields that tune them.
#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "platform/dsp/unitElements.h"

// Each type is named as its element in a tuning file.
enum class BlockType { ACL, ADD, AG3, C2S, DN2, EAC, EEQ, EQU, FIR, FNR, HPF, IPI, OPI, SMU, SSR, SSW, UP2, V2 };
std::optional<BlockType> blockTypeNamed(std::string_view name);

// Returns the id of a block in the DSP. `instance` counts the blocks of its type from 0. The DSP must have this block.
ElementId elementOf(BlockType type, int instance);

// Every block has this parameter. Switching a block on loads new coefficients, even if it was already on.
inline constexpr uint32_t BLOCK_SWITCH = 0x2000;
enum BlockSwitch : uint32_t { BLOCK_OFF = 0, BLOCK_ON = 20 };

struct Field {
    enum Form {
        SIGNED,        // one value of 16 bits
        UNSIGNED,      // one value of 16 bits
        WORD,          // one value of 32 bits
        WIDE_WORD,     // one value of 32 bits; a file may have more, of which the lower 32 are used
        STEPS,         // values of 16 bits: a single one, or one for each step of, say, a volume
        COEFFICIENTS,  // at most `length` words, stored in the DSP's memory at the address that the parameter holds
        WORDS,         // exactly `length` words for as many parameters, whose numbers are `stride` apart
    };

    BlockType block;
    std::string_view name;  // of its element in a tuning file
    uint32_t parameter;     // its number in the DSP
    Form form;
    uint32_t initial;  // the default value; lists of STEPS or COEFFICIENTS are empty by default
    size_t length = 0;
    uint32_t stride = 0;
};
std::span<const Field> fieldsOf(BlockType type);

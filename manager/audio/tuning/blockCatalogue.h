// The kinds of processing block in the DSP's hands-free unit: where each lies, and the fields that tune it.
#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "platform/dsp/unitElements.h"

// By the names of their elements in a tuning file.
enum class BlockType { ACL, ADD, AG3, C2S, DN2, EAC, EEQ, EQU, FIR, FNR, HPF, IPI, OPI, SMU, SSR, SSW, UP2, V2 };
std::optional<BlockType> blockTypeNamed(std::string_view name);

// Of an instance that exists.
ElementId elementOf(BlockType type, int instance);

// Every block has this parameter. Switching one on again makes it take new coefficients.
inline constexpr uint32_t BLOCK_SWITCH = 0x2000;
enum BlockSwitch : uint32_t { BLOCK_OFF = 0, BLOCK_ON = 20 };

struct Field {
    enum Form {
        SIGNED,        // 16 bits
        UNSIGNED,      // 16 bits
        WORD,          // 32 bits
        WIDE_WORD,     // read with 64 bits and cut to 32
        STEPS,         // values of 16 bits: one, or one for each step of a volume
        COEFFICIENTS,  // words for the DSP's memory, at most "length"
        WORDS,         // exactly "length", for parameters that lie "stride" apart
    };

    BlockType block;
    std::string_view name;  // in a tuning file
    uint32_t parameter;     // in the DSP
    Form form;
    uint32_t initial;
    size_t length = 0;
    uint32_t stride = 0;
};
std::span<const Field> fieldsOf(BlockType type);

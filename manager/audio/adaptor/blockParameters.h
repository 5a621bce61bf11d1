// Names for parameters of the DSP's blocks that the adaptor changes while the phone is in use. The DSP only
// stores most of them: platform/dsp/unitElements.h lists those that change the sound.
//
// Each function takes the number of the block among those of its type.
#pragma once

#include "manager/audio/tuning/blockCatalogue.h"

// The parameter that switches a block on or off; its value is a BlockSwitch. For an adder it can also be 1: then only
// the first input passes.
inline UnitParameter switchOf(BlockType type, int instance) {
    return {elementOf(type, instance), BLOCK_SWITCH};
}

// The gains of an adder's two inputs.
inline UnitParameter firstInputOf(int adder) {
    return {elementOf(BlockType::ADD, adder), 0x9008};
}
inline UnitParameter secondInputOf(int adder) {
    return {elementOf(BlockType::ADD, adder), 0x900A};
}

// 0 silences the block, and 0xFFFF lets the sound pass.
inline UnitParameter maskOf(int softMute) {
    return {elementOf(BlockType::SMU, softMute), 0x1006};
}
// The level of a limiter; the adaptor sets it with the speaker's volume.
inline UnitParameter referenceLevelOf(int limiter) {
    return {elementOf(BlockType::ACL, limiter), 0x9052};
}

// The lowest and the highest gain that an automatic gain control may choose.
inline UnitParameter leastGainOf(int control) {
    return {elementOf(BlockType::AG3, control), 0x9068};
}
inline UnitParameter mostGainOf(int control) {
    return {elementOf(BlockType::AG3, control), 0x906A};
}

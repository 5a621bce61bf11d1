// The parameters of the DSP's blocks that the adaptor changes at run time. The DSP only stores most of them; those that
// change the sound are in platform/dsp/unitElements.h.
//
// The int parameters are the instance of the block among those of its type, as for elementOf().
#pragma once

#include "manager/audio/tuning/blockCatalogue.h"

// Switches a block on or off: the value is a BlockSwitch. For an adder it can also be 1, which passes only the first
// input.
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

// 0 mutes the block, and 0xFFFF passes the audio.
inline UnitParameter maskOf(int softMute) {
    return {elementOf(BlockType::SMU, softMute), 0x1006};
}
// The reference level of a limiter, which the adaptor changes with the speaker volume.
inline UnitParameter referenceLevelOf(int limiter) {
    return {elementOf(BlockType::ACL, limiter), 0x9052};
}

// The lowest and the highest gain that an automatic gain control may apply.
inline UnitParameter minGainOf(int control) {
    return {elementOf(BlockType::AG3, control), 0x9068};
}
inline UnitParameter maxGainOf(int control) {
    return {elementOf(BlockType::AG3, control), 0x906A};
}

// The lamps of the phone and their flash patterns, with the numbers that the board uses.
#pragma once

#include <span>
#include <string_view>

#include "core/keys/lampRate.h"

// Each of the eight line keys has two lamps. The red ones have the numbers 0 to 7, the green ones 24 to 31.
enum LampNumber : int {
    LAMP_FIRST_LINE_RED = 0,
    LAMP_RINGER = 8,  // at the top of the phone; like LAMP_MESSAGE, but can also flash for a call (PHNVISUALALERT)
    LAMP_MESSAGE = 9,
    LAMP_SPEAKER = 18,
    LAMP_HEADSET = 19,
    LAMP_MUTE = 21,
    LAMP_HISTORY = 22,
    LAMP_FIRST_LINE_GREEN = 24,
    LAMP_FORWARD = 32,
};

struct Lamp {
    int led;           // a LampNumber
    const char* name;  // printed by ./bench, such as "line1 red"
    enum Colour { RED, GREEN } colour;
};
std::span<const Lamp> phoneLamps();

struct LampPattern {
    int number;
    const char* name;          // printed by ./bench. The LampRate with the same name may have another pattern
    std::string_view cadence;  // repeated; one character per step: '#' is on, '.' is off
};
constexpr int LAMP_STEP_MS = 50;             // the duration of a step
const LampPattern& lampPattern(int number);  // returns the pattern "off" for an unknown number
int patternOf(LampRate rate);                // returns the number of the pattern for this rate

bool flashes(const LampPattern& pattern);
bool isLit(const LampPattern& pattern, int step);  // `step` counts from the start of the pattern

// The lamps of the phone, and the patterns in which they flash. The numbers are those of the board.
#pragma once

#include <span>
#include <string_view>

#include "core/keys/lampRate.h"

// Each of the eight line keys has two lamps. The red ones have the numbers 0 to 7, the green ones 24 to 31.
enum LampNumber : int {
    LAMP_FIRST_LINE_RED = 0,
    LAMP_RINGER = 8,  // at the top of the phone: as LAMP_MESSAGE, but can flash for a call (PHNVISUALALERT)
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
    const char* name;  // as ./bench prints it, such as "line1 red"
    enum Colour { RED, GREEN } colour;
};
std::span<const Lamp> phoneLamps();

struct LampPattern {
    int number;
    const char* name;          // as ./bench prints it. A LampRate of the same name can have another pattern
    std::string_view cadence;  // repeated steps of LAMP_STEP_MS: '#' is lit, '.' is dark
};
constexpr int LAMP_STEP_MS = 50;
const LampPattern& lampPattern(int number);  // an unknown number gets the pattern "off"
int patternOf(LampRate rate);                // the number of the pattern that shows this rate

bool flashes(const LampPattern& pattern);
bool isLit(const LampPattern& pattern, int step);  // whether the lamp is lit `step` steps after the pattern's beginning

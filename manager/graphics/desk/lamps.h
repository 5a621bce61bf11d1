// The lamps of the phone, and how they flash.
#pragma once

#include <span>
#include <string_view>

#include "core/keys/lampRate.h"

// The board's numbers. The lamps of the eight line keys follow their first.
enum LampNumber : int {
    LAMP_FIRST_LINE_RED = 0,
    LAMP_RINGER = 8,
    LAMP_MESSAGE = 9,
    LAMP_SPEAKER = 18,
    LAMP_HEADSET = 19,
    LAMP_MUTE = 21,
    LAMP_HISTORY = 22,
    LAMP_FIRST_LINE_GREEN = 24,
    LAMP_FORWARD = 32,
};

struct Lamp {
    int led;  // a LampNumber
    const char* name;
    enum Colour { RED, GREEN } colour;
};
std::span<const Lamp> phoneLamps();

struct LampPattern {
    int number;  // the board's
    const char* name;
    std::string_view cadence;  // '#' lit, '.' dark, for LAMP_STEP_MS each
};
constexpr int LAMP_STEP_MS = 50;
const LampPattern& lampPattern(int number);  // an unknown one is off
int patternOf(LampRate rate);                // its number

bool flashes(const LampPattern& pattern);
bool isLit(const LampPattern& pattern, int step);

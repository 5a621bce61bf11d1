// The lamps of the phone, and how they flash.
#pragma once

#include <span>
#include <string_view>

struct Lamp {
    int led;  // the board's number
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

bool flashes(const LampPattern& pattern);
bool isLit(const LampPattern& pattern, int step);

/*
 * Holds two constant tables, the lamps and their cadences, and answers from them without any
 * state. A caller turns a number into a pattern with lampPattern() and asks isLit() about each
 * step, counting the steps itself.
 */
#include "manager/graphics/desk/lamps.h"

#include <algorithm>

namespace {

// clang-format off: a row a line
constexpr Lamp LAMPS[] = {
    {8, "ringer", Lamp::RED},         {9, "message", Lamp::RED},        {18, "speaker", Lamp::GREEN},
    {19, "headset", Lamp::GREEN},     {21, "mute", Lamp::RED},          {22, "history", Lamp::RED},
    {32, "forward", Lamp::GREEN},     {0, "line1 red", Lamp::RED},      {1, "line2 red", Lamp::RED},
    {2, "line3 red", Lamp::RED},      {3, "line4 red", Lamp::RED},      {4, "line5 red", Lamp::RED},
    {5, "line6 red", Lamp::RED},      {6, "line7 red", Lamp::RED},      {7, "line8 red", Lamp::RED},
    {24, "line1 green", Lamp::GREEN}, {25, "line2 green", Lamp::GREEN}, {26, "line3 green", Lamp::GREEN},
    {27, "line4 green", Lamp::GREEN}, {28, "line5 green", Lamp::GREEN}, {29, "line6 green", Lamp::GREEN},
    {30, "line7 green", Lamp::GREEN}, {31, "line8 green", Lamp::GREEN},
};

// A lookup falls back to the first row, so "off" must stay there. No cadence may be empty, because
// isLit() divides by its length. "flash" has 20 steps of 50 ms: half a second lit, then half a
// second dark.
constexpr LampPattern PATTERNS[] = {
    {0, "off", "."},
    {1, "on", "#"},
    {2, "wink", "#######."},
    {3, "inverted wink", "#......."},
    {4, "flash", "##########.........."},
    {5, "inverted flash", "..........##########"},
    {6, "flutter", "#."},
    {7, "broken flutter", "#.#.#.#.#..........."},
};
// clang-format on

}  // namespace

std::span<const Lamp> phoneLamps() {
    return LAMPS;
}

const LampPattern& lampPattern(int number) {
    const auto* found = std::ranges::find(PATTERNS, number, &LampPattern::number);
    return found == std::end(PATTERNS) ? PATTERNS[0] : *found;
}

// A cadence of one character looks the same at every step.
bool flashes(const LampPattern& pattern) {
    return pattern.cadence.size() > 1;
}

// The cadence repeats: step 15 of "wink" is 15 % 8 = 7, its one dark step.
bool isLit(const LampPattern& pattern, int step) {
    return pattern.cadence[step % pattern.cadence.size()] == '#';
}

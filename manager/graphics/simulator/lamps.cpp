/*
 * Looks up lamps and flash patterns in two constant tables. A LampRate becomes a pattern number in
 * patternOf(), lampPattern() finds the row with that number, and isLit() reads the cadence of the
 * row at a step. Nothing here keeps time or state; the caller counts the steps.
 */
#include "manager/graphics/simulator/lamps.h"

#include <algorithm>

#include "platform/tables/rowFor.h"

namespace {

// clang-format off: one row per line
constexpr Lamp LAMPS[] = {
    {LAMP_RINGER, "ringer", Lamp::RED},
    {LAMP_MESSAGE, "message", Lamp::RED},
    {LAMP_SPEAKER, "speaker", Lamp::GREEN},
    {LAMP_HEADSET, "headset", Lamp::GREEN},
    {LAMP_MUTE, "mute", Lamp::RED},
    {LAMP_HISTORY, "history", Lamp::RED},
    {LAMP_FORWARD, "forward", Lamp::GREEN},
    {LAMP_FIRST_LINE_RED, "line1 red", Lamp::RED},
    {LAMP_FIRST_LINE_RED + 1, "line2 red", Lamp::RED},
    {LAMP_FIRST_LINE_RED + 2, "line3 red", Lamp::RED},
    {LAMP_FIRST_LINE_RED + 3, "line4 red", Lamp::RED},
    {LAMP_FIRST_LINE_RED + 4, "line5 red", Lamp::RED},
    {LAMP_FIRST_LINE_RED + 5, "line6 red", Lamp::RED},
    {LAMP_FIRST_LINE_RED + 6, "line7 red", Lamp::RED},
    {LAMP_FIRST_LINE_RED + 7, "line8 red", Lamp::RED},
    {LAMP_FIRST_LINE_GREEN, "line1 green", Lamp::GREEN},
    {LAMP_FIRST_LINE_GREEN + 1, "line2 green", Lamp::GREEN},
    {LAMP_FIRST_LINE_GREEN + 2, "line3 green", Lamp::GREEN},
    {LAMP_FIRST_LINE_GREEN + 3, "line4 green", Lamp::GREEN},
    {LAMP_FIRST_LINE_GREEN + 4, "line5 green", Lamp::GREEN},
    {LAMP_FIRST_LINE_GREEN + 5, "line6 green", Lamp::GREEN},
    {LAMP_FIRST_LINE_GREEN + 6, "line7 green", Lamp::GREEN},
    {LAMP_FIRST_LINE_GREEN + 7, "line8 green", Lamp::GREEN},
};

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

// An unknown number yields the first row, so "off" has to stay first in PATTERNS.
const LampPattern& lampPattern(int number) {
    const auto* found = std::ranges::find(PATTERNS, number, &LampPattern::number);
    return found == std::end(PATTERNS) ? PATTERNS[0] : *found;
}

int patternOf(LampRate rate) {
    // The entries stand in the order of the LampRate values: rate 1 gives pattern 2, rate 7 gives
    // pattern 1.
    constexpr int NUMBERS[] = {0, 2, 3, 5, 4, 6, 7, 1};
    return rowFor(NUMBERS, rate);
}

// A cadence of one character looks the same at every step, so "on" and "off" need no timer.
bool flashes(const LampPattern& pattern) {
    return pattern.cadence.size() > 1;
}

// The cadence must not be empty and `step` not negative. Step 15 of "wink", which has 8
// characters, reads character 15 % 8 = 7, a '.', so the lamp is off.
bool isLit(const LampPattern& pattern, int step) {
    return pattern.cadence[step % pattern.cadence.size()] == '#';
}

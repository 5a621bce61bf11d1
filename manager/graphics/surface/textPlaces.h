// Where the units of a text stand when it is drawn in the caller's font: not in their order where it runs right to
// left.
//
// Pixels count from the left end of the text. Under the display lock.
#pragma once

#include <string_view>

bool runsRightToLeft(std::u16string_view text);  // as a whole

int cursorOffset(std::u16string_view text, int position);  // of a cursor behind that many units

struct TextSpan {
    int left = 0;
    int width = 0;
};
TextSpan spanOfUnits(std::u16string_view text, int first, int count);  // empty for units that the text has not

// How far its letters and marks really reach.
struct TextInk {
    int above = 0;  // the base line
    int below = 0;
};
TextInk inkOf(std::u16string_view text);

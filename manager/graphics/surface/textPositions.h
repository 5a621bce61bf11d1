// The positions of the letters in a drawn text. In right-to-left scripts, their order differs from that of the units.
//
// A unit is one char16_t of the text. Positions are pixels from the left end of the text, in the font of the calling
// task. Call everything under the display lock.
#pragma once

#include <string_view>

// Returns true if the phone's language and the first letter of the text both run right to left, and the text is not
// leftToRightSample() (languageTexts.h).
bool runsRightToLeft(std::u16string_view text);

int cursorOffset(std::u16string_view text, int position);  // the offset of a cursor after `position` units

struct TextSpan {
    int left = 0;
    int width = 0;
};
TextSpan spanOfUnits(std::u16string_view text, int first, int count);  // empty if the text has no such units

// How far the drawn letters and their accents extend from the baseline, in pixels.
struct TextInk {
    int above = 0;
    int below = 0;
};
TextInk inkOf(std::u16string_view text);

// Tells where the letters of a text stand once it is drawn. In right-to-left scripts this is not the order of the
// units.
//
// A unit is one char16_t of the text. Places are pixels from the left end of the text, in the font of the calling task.
// Call everything under the display lock.
#pragma once

#include <string_view>

// True: the phone's language and the first letter of the text both run right to left, and the text is not
// leftToRightSample() (languageTexts.h).
bool runsRightToLeft(std::u16string_view text);

int cursorOffset(std::u16string_view text, int position);  // the place of a cursor that stands after `position` units

struct TextSpan {
    int left = 0;
    int width = 0;
};
TextSpan spanOfUnits(std::u16string_view text, int first, int count);  // empty when the text has no such units

// How far the letters and their marks really reach from the base line, in pixels.
struct TextInk {
    int above = 0;
    int below = 0;
};
TextInk inkOf(std::u16string_view text);

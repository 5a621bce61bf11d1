// Measures how much of a text fits into a width in pixels, in the font of the calling task. A unit is one char16_t of
// the text. A letter is never separated from its accents.
#pragma once

#include <string>
#include <string_view>

#include "core/text/unicodeChar.h"

// Returns the number of units from the start of the text that fit.
int unitsThatFit(std::u16string_view text, int width);
// Returns the number of units to omit at the start so that the rest fits. With ignoreTrailingSpaces, spaces at the end
// of the text are not measured.
int unitsToSkip(std::u16string_view text, int width, bool ignoreTrailingSpaces);
// Returns the text if it fits; otherwise its start with an ellipsis, so that a truncated number does not look complete.
// Returns an empty string if there is no room for one letter and the ellipsis.
std::u16string shortened(const std::u16string& text, int width);

int TextWidth(const UNICODE_CHAR* text, int length = -1);  // of the whole text if `length` is negative

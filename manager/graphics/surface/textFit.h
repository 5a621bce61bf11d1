// Tells how much of a text fits into a width. Texts are measured in the font of the calling task, widths in pixels.
// A unit is one char16_t of the text. Nothing is cut within a letter and its accents.
#pragma once

#include <string>
#include <string_view>

#include "core/text/unicodeChar.h"

int unitsThatFit(std::u16string_view text, int width);  // how many units from the start of the text fit
// How many units to leave out at the start, so that the rest fits. With ignoreTrailingSpaces, blanks at the end of the
// text need no room.
int unitsToSkip(std::u16string_view text, int width, bool ignoreTrailingSpaces);
// The text itself if it fits; otherwise its start with an ellipsis, so that the start of a number does not look like
// the whole number. Empty when there is no room for one letter and the ellipsis.
std::u16string shortened(const std::u16string& text, int width);

int TextWidth(const UNICODE_CHAR* text, int length = -1);  // of so many units; below 0: of the whole text

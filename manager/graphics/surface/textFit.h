// How much of a text fits into a width, in the caller's font.
#pragma once

#include <string>
#include <string_view>

#include "core/text/unicodeChar.h"

int unitsThatFit(std::u16string_view text, int width);  // from its start
// From its start, so that the rest fits; spaces at the end may stand beyond the width when they are ignored.
int unitsToSkip(std::u16string_view text, int width, bool ignoreTrailingSpaces);
// With an ellipsis in place of what does not fit: the start of a number must not look like the whole of it.
std::u16string shortened(const std::u16string& text, int width);

int TextWidth(const UNICODE_CHAR* text, int length = -1);

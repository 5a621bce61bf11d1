// How much of a text fits into a width, in the caller's font.
#pragma once

#include "core/unicodeChar.h"

// From the start: how many leading units fit between left and right. Not from the start: how many leading units to skip
// so that the rest fits, with keepEnd leaving trailing spaces out of the measure.
int DrawTextLine(const UNICODE_CHAR* text, int left, int right, bool fromStart, bool keepEnd);

// Index of the last character that fits, counted from the start, or measured from the end.
int WinIndexText(int left, int right, const UNICODE_CHAR* text, int length);
int WinIndexTextReverse(int left, int right, const UNICODE_CHAR* text, int length);

int TextFitsWidth(const UNICODE_CHAR* text, int length);
int TextWidth(const UNICODE_CHAR* text);

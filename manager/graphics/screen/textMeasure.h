// Measures how much of a text fits on a line, for applications that split or shorten texts themselves. A unit is one
// char16_t.
#pragma once

#include "core/text/unicodeChar.h"

// --- In the font of the calling task. New code uses textFit.h instead ---
// `left` and `right` are the first and the last pixel of the line.

// Draws nothing. With fromStart, returns the number of units from the start of the text that fit. Otherwise returns the
// number of units to omit at the start so that the rest fits; with ignoreTrailingSpaces, spaces at the end are not
// measured. top, bottom and flags are ignored.
int DrawTextLine(const UNICODE_CHAR* text, int left, int top, int right, int bottom, int flags, bool fromStart,
                 bool ignoreTrailingSpaces);

// Measure the first `length` units of the text, or all if it is negative. WinIndexText returns the index of the last
// unit that fits, or -1. WinIndexTextReverse returns the number of units to omit at the start so that the rest fits.
int WinIndexText(int left, int right, const UNICODE_CHAR* text, int length);
int WinIndexTextReverse(int left, int right, const UNICODE_CHAR* text, int length);

// --- In the font of a list ---
// Returns the width of the first `length` units, or of the whole text if it is negative.
int TextFitsWidth(const UNICODE_CHAR* text, int length);
// Draws nothing: returns the number of units that fit on a line of a list.
int DrawTextClipped(const UNICODE_CHAR* text);

// While this object exists, the calling task measures and draws in the font of a list, regardless of its own text size.
class RowFont {
public:
    RowFont();
    ~RowFont();
    RowFont(const RowFont&) = delete;
    RowFont& operator=(const RowFont&) = delete;

private:
    int m_previousSize;
};

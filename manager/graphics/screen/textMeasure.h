// Tells how much of a text fits on a line, for applications that split or shorten their texts themselves. A unit is
// one char16_t.
#pragma once

#include "core/text/unicodeChar.h"

// --- In the font of the calling task. New code uses textFit.h instead ---
// Left and right are pixels, and both belong to the line.

// Draws nothing. With fromStart, returns how many units from the start of the text fit. Otherwise returns how many to
// leave out at the start, so that the rest fits; with ignoreTrailingSpaces, blanks at the end need no room. top, bottom
// and flags are ignored.
int DrawTextLine(const UNICODE_CHAR* text, int left, int top, int right, int bottom, int flags, bool fromStart,
                 bool ignoreTrailingSpaces);

// These look at the first `length` units of the text, or at all if it is below 0. WinIndexText returns the index of the
// last unit that fits, or -1. WinIndexTextReverse returns how many units to leave out at the start, so that the rest
// fits.
int WinIndexText(int left, int right, const UNICODE_CHAR* text, int length);
int WinIndexTextReverse(int left, int right, const UNICODE_CHAR* text, int length);

// --- In the font of a list ---
int TextFitsWidth(const UNICODE_CHAR* text, int length);  // returns the width of so many units; below 0: of all
int DrawTextClipped(const UNICODE_CHAR* text);  // draws nothing: returns how many units fit on a line of a list

// While such an object exists, its task measures and draws in the font of a list, whatever size the task has chosen.
class RowFont {
public:
    RowFont();
    ~RowFont();
    RowFont(const RowFont&) = delete;
    RowFont& operator=(const RowFont&) = delete;

private:
    int m_formerSize;
};

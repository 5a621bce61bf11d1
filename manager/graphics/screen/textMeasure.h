// How much of a text fits on a line, for applications that split or shorten their texts themselves.
//
// Widths are pixels between two edges that both count; the font is that of the calling task.
#pragma once

#include "core/text/unicodeChar.h"

// From the start: the units that fit. Otherwise the units to skip so that the rest fits; with keepEnd, spaces at the
// end need no room. Only left and right of the box count, and no flags.
int DrawTextLine(const UNICODE_CHAR* text, int left, int top, int right, int bottom, int flags, bool fromStart,
                 bool keepEnd);

// The index of the last character that fits when the text is filled in from its start (-1 when none does), and from
// its end (the length when none does).
int WinIndexText(int left, int right, const UNICODE_CHAR* text, int length);
int WinIndexTextReverse(int left, int right, const UNICODE_CHAR* text, int length);

// These two measure in the font of a list's rows.
int TextFitsWidth(const UNICODE_CHAR* text, int length);  // the width of so many units; below 0: of all
int DrawTextClipped(const UNICODE_CHAR* text);            // the units that fit on a row

// While one lives, its task measures in the font of a list's rows, whatever size it has chosen.
class RowFont {
public:
    RowFont();
    ~RowFont();
    RowFont(const RowFont&) = delete;
    RowFont& operator=(const RowFont&) = delete;

private:
    int m_formerSize;
};

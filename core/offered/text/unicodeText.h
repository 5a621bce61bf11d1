// String functions for 16-bit units, named like those of the C library.
//
// All texts are terminated by a zero. When a text is copied or converted, `count` is the size of the destination,
// including the terminating zero, unless a comment says otherwise. Elsewhere it is the number of units to compare,
// search or write. Only U+0020 is treated as a space. Conversions from 8 to 16 bits keep the value of each character;
// those from 16 to 8 bits keep its low byte.
#pragma once

#include <cstdio>

#include "core/text/unicodeChar.h"

int ustrlen(const UNICODE_CHAR* text);

// --- Copying: the destination is the first parameter ---
UNICODE_CHAR* ustrcpy(UNICODE_CHAR* destination, const UNICODE_CHAR* source);
// Fills the rest with zeros. A text that is too long is not terminated.
UNICODE_CHAR* ustrncpy(UNICODE_CHAR* destination, const UNICODE_CHAR* source, int count);
// Fills the rest with zeros, and always terminates the text.
UNICODE_CHAR* ustrlcpy(UNICODE_CHAR* destination, const UNICODE_CHAR* source, int count);
UNICODE_CHAR* ustrcat(UNICODE_CHAR* destination, const UNICODE_CHAR* source);
// Appends at most `count` units and a terminating zero.
UNICODE_CHAR* ustrncat(UNICODE_CHAR* destination, const UNICODE_CHAR* source, int count);
void ustrset(UNICODE_CHAR* destination, UNICODE_CHAR value, int count);  // writes the unit `count` times

// --- Comparing: returns 0 if equal, otherwise the difference of the first units that differ ---
int ustrcmp(const UNICODE_CHAR* a, const UNICODE_CHAR* b);
int ustrncmp(const UNICODE_CHAR* a, const UNICODE_CHAR* b, int count);

// --- Searching: returns nullptr if nothing was found. Only ustrchr and ustrnchr2 can find a zero ---
const UNICODE_CHAR* ustrchr(const UNICODE_CHAR* text, int unit);
const UNICODE_CHAR* ustrrchr(const UNICODE_CHAR* text, int unit);
const UNICODE_CHAR* ustrnchr(const UNICODE_CHAR* text, int unit, int count);
// Searches all `count` units, even after a zero, but finds nothing in an empty text.
const UNICODE_CHAR* ustrnchr2(const UNICODE_CHAR* text, int unit, int count);
const UNICODE_CHAR* ustrstr(const UNICODE_CHAR* text, const UNICODE_CHAR* wanted);
const UNICODE_CHAR* ustrpbrk(const UNICODE_CHAR* text, const UNICODE_CHAR* set);
int ustrspn(const UNICODE_CHAR* text, const UNICODE_CHAR* accepted);
UNICODE_CHAR* ustrtok_r(UNICODE_CHAR* text, const UNICODE_CHAR* delimiters, UNICODE_CHAR** rest);

inline UNICODE_CHAR* ustrchr(UNICODE_CHAR* text, int unit) {
    return const_cast<UNICODE_CHAR*>(ustrchr(const_cast<const UNICODE_CHAR*>(text), unit));
}
inline UNICODE_CHAR* ustrrchr(UNICODE_CHAR* text, int unit) {
    return const_cast<UNICODE_CHAR*>(ustrrchr(const_cast<const UNICODE_CHAR*>(text), unit));
}
inline UNICODE_CHAR* ustrstr(UNICODE_CHAR* text, const UNICODE_CHAR* wanted) {
    return const_cast<UNICODE_CHAR*>(ustrstr(const_cast<const UNICODE_CHAR*>(text), wanted));
}

// --- Converting: the source is the first parameter ---
// The functions with a count return a pointer to the terminating zero.
void ascii_to_ustr(const char* source, UNICODE_CHAR* destination);
UNICODE_CHAR* ascii_to_ustr_n(const char* source, UNICODE_CHAR* destination, int count);
void ustr_to_ascii(const UNICODE_CHAR* source, char* destination);
char* ustr_to_ascii_n(const UNICODE_CHAR* source, char* destination, int count);

// These convert from UTF-8. Tabs and line breaks become spaces, and other control characters are dropped. Characters
// above U+FFFF are not supported, and may result in wrong characters. utf8n_to_ustr reads `count` bytes, even after a
// zero, and needs room for count + 1 units.
void utf8_to_ustr(const char* source, UNICODE_CHAR* destination);
void utf8n_to_ustr(const char* source, UNICODE_CHAR* destination, int count);
// Like utf8_to_ustr, but keeps the other control characters, and prints a line for each.
void utf8_to_ustr_verbose(const char* source, UNICODE_CHAR* destination);

// --- Spaces and line breaks ---
int uchar_is_space(UNICODE_CHAR unit);
int uchar_is_newline(UNICODE_CHAR unit);  // true for a line feed, but not for a carriage return
int ustr_not_blank(const UNICODE_CHAR* text);
void ustr_trim_left(const UNICODE_CHAR* source, UNICODE_CHAR* destination);
// Removes all spaces, also between words. Reads at most `count` units, and needs room for count + 1.
void ustr_remove_spaces_n(const UNICODE_CHAR* source, UNICODE_CHAR* destination, int count);
void ustr_remove_newlines(const UNICODE_CHAR* source, UNICODE_CHAR* destination);

// Removes spaces at both ends, and replaces each run of spaces with one. Call this for all parts of a page in order,
// after an initial call with nullptr as the source. A part of several spaces becomes empty. A part of one space is
// copied, but not if the previous part was one space, too: the destination is then unchanged, as for an empty part.
void ustr_collapse_spaces(const UNICODE_CHAR* source, UNICODE_CHAR* destination);

// Prints the line "~text~" for developers, with unprintable characters as hexadecimal numbers in brackets.
void ustr_fprint(const UNICODE_CHAR* text, FILE* file);

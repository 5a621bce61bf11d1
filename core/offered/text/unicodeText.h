// Functions for texts of 16-bit units, named like those of the C library for 8-bit texts.
//
// Each text ends with a zero unit. Where a text is copied or converted, `count` is the size of the destination, with
// room for the zero, unless a comment says something else. Elsewhere it is how many units are compared, searched or
// written. Only U+0020 counts as a space. From 8 to 16 bits a character keeps its value; from 16 to 8 bits it keeps its
// low byte.
#pragma once

#include <cstdio>

#include "core/text/unicodeChar.h"

int ustrlen(const UNICODE_CHAR* text);

// Copying. The destination comes first.
UNICODE_CHAR* ustrcpy(UNICODE_CHAR* destination, const UNICODE_CHAR* source);
// Fills the rest with zeros. A long text gets no zero at its end.
UNICODE_CHAR* ustrncpy(UNICODE_CHAR* destination, const UNICODE_CHAR* source, int count);
// Always adds a zero, and fills the rest with zeros.
UNICODE_CHAR* ustrlcpy(UNICODE_CHAR* destination, const UNICODE_CHAR* source, int count);
UNICODE_CHAR* ustrcat(UNICODE_CHAR* destination, const UNICODE_CHAR* source);
// Appends at most `count` units, and then a zero.
UNICODE_CHAR* ustrncat(UNICODE_CHAR* destination, const UNICODE_CHAR* source, int count);
void ustrset(UNICODE_CHAR* destination, UNICODE_CHAR value, int count);  // writes the unit `count` times

// Comparing. 0: both are the same. Otherwise the difference of the first units that differ.
int ustrcmp(const UNICODE_CHAR* a, const UNICODE_CHAR* b);
int ustrncmp(const UNICODE_CHAR* a, const UNICODE_CHAR* b, int count);

// Searching. Null: nothing was found. Only ustrchr and ustrnchr2 can find a zero.
const UNICODE_CHAR* ustrchr(const UNICODE_CHAR* text, int unit);
const UNICODE_CHAR* ustrrchr(const UNICODE_CHAR* text, int unit);
const UNICODE_CHAR* ustrnchr(const UNICODE_CHAR* text, int unit, int count);
// Searches all `count` units, also behind a zero. In an empty text it finds nothing.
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

// Converting. The source comes first. The functions with a count return a pointer to the zero at the end.
void ascii_to_ustr(const char* source, UNICODE_CHAR* destination);
UNICODE_CHAR* ascii_to_ustr_n(const char* source, UNICODE_CHAR* destination, int count);
void ustr_to_ascii(const UNICODE_CHAR* source, char* destination);
char* ustr_to_ascii_n(const UNICODE_CHAR* source, char* destination, int count);

// Converting from UTF-8. Tabs and line ends become spaces, and other control characters are dropped. A character that
// needs more than 16 bits is lost, and may leave wrong ones. utf8n_to_ustr reads `count` bytes, even behind a zero, and
// needs room for count + 1 units.
void utf8_to_ustr(const char* source, UNICODE_CHAR* destination);
void utf8n_to_ustr(const char* source, UNICODE_CHAR* destination, int count);
// Like utf8_to_ustr, but keeps the other control characters, and prints a line for each.
void utf8_to_ustr_verbose(const char* source, UNICODE_CHAR* destination);

// Spaces and line ends. ustr_remove_spaces_n reads at most `count` units, and needs room for one more.
int uchar_is_space(UNICODE_CHAR unit);
int uchar_is_newline(UNICODE_CHAR unit);  // only for a line feed, not for a carriage return
int ustr_not_blank(const UNICODE_CHAR* text);
void ustr_trim_left(const UNICODE_CHAR* source, UNICODE_CHAR* destination);
// Removes every space, also between words.
void ustr_remove_spaces_n(const UNICODE_CHAR* source, UNICODE_CHAR* destination, int count);
void ustr_remove_newlines(const UNICODE_CHAR* source, UNICODE_CHAR* destination);

// Removes spaces at both ends, and makes one space of several in a row. Call it for all pieces of a page in their
// order, and before them once with a null source. A piece of several spaces becomes empty. A piece of one space
// is copied, but not right after another such piece: then the destination stays as it was, as for an empty piece.
void ustr_collapse_spaces(const UNICODE_CHAR* source, UNICODE_CHAR* destination);

// Prints the line "~text~" for developers. Characters that cannot be printed stand as [hexadecimal number].
void ustr_fprint(const UNICODE_CHAR* text, FILE* file);

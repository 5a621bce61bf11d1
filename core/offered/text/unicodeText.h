// The phone's texts of 16-bit units in buffers of their callers: measure, copy, compare, search, trim and convert.
//
// Every text ends with a zero unit. A count of a destination includes that unit unless its line says otherwise. A space
// is U+0020 and nothing else. A byte widened to a unit keeps its value (Latin-1); a unit narrowed keeps its low byte.
#pragma once

#include <cstdio>

#include "core/text/unicodeChar.h"

int ustrlen(const UNICODE_CHAR* text);

// Copying; destination first.
UNICODE_CHAR* ustrcpy(UNICODE_CHAR* destination, const UNICODE_CHAR* source);
UNICODE_CHAR* ustrncpy(UNICODE_CHAR* destination, const UNICODE_CHAR* source, int count);  // may leave it unterminated
UNICODE_CHAR* ustrlcpy(UNICODE_CHAR* destination, const UNICODE_CHAR* source, int count);  // terminates, fills with 0
UNICODE_CHAR* ustrcat(UNICODE_CHAR* destination, const UNICODE_CHAR* source);
UNICODE_CHAR* ustrncat(UNICODE_CHAR* destination, const UNICODE_CHAR* source, int count);  // count without the 0
void ustrset(UNICODE_CHAR* destination, UNICODE_CHAR value, int count);

// Comparing: the difference of the first units that differ, else 0.
int ustrcmp(const UNICODE_CHAR* a, const UNICODE_CHAR* b);
int ustrncmp(const UNICODE_CHAR* a, const UNICODE_CHAR* b, int count);

// Searching: null when nothing is found.
const UNICODE_CHAR* ustrchr(const UNICODE_CHAR* text, int unit);  // finds the terminator too
const UNICODE_CHAR* ustrrchr(const UNICODE_CHAR* text, int unit);
const UNICODE_CHAR* ustrnchr(const UNICODE_CHAR* text, int unit, int count);
const UNICODE_CHAR* ustrnchr2(const UNICODE_CHAR* text, int unit, int count);  // goes on behind zero units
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

// Converting; source first. The forms with a count answer the terminator they wrote.
void ascii_to_ustr(const char* source, UNICODE_CHAR* destination);
UNICODE_CHAR* ascii_to_ustr_n(const char* source, UNICODE_CHAR* destination, int count);
void ustr_to_ascii(const UNICODE_CHAR* source, char* destination);
char* ustr_to_ascii_n(const UNICODE_CHAR* source, char* destination, int count);

// UTF-8, decoded leniently: TAB, LF and CR become spaces, other control characters are dropped, and of a character
// beyond 16 bits at most a stray sign or digit is left. The form with a count reads exactly that many bytes and needs
// room for one unit more.
void utf8_to_ustr(const char* source, UNICODE_CHAR* destination);
void utf8n_to_ustr(const char* source, UNICODE_CHAR* destination, int count);
void utf8_to_ustr_verbose(const char* source, UNICODE_CHAR* destination);  // keeps the other control characters

// Spaces and lines; source first.
int uchar_is_space(UNICODE_CHAR unit);
int uchar_is_newline(UNICODE_CHAR unit);
int ustr_not_blank(const UNICODE_CHAR* text);
void ustr_trim_left(const UNICODE_CHAR* source, UNICODE_CHAR* destination);
void ustr_remove_spaces_n(const UNICODE_CHAR* source, UNICODE_CHAR* destination, int count);
void ustr_remove_newlines(const UNICODE_CHAR* source, UNICODE_CHAR* destination);

// Drops leading spaces and makes one space of every run. For pieces of one page handed over one after the other: of
// several lone spaces in a row only the first is written; a null source starts anew. An empty source, or a lone space
// that is left out, leaves the destination as it was.
void ustr_collapse_spaces(const UNICODE_CHAR* source, UNICODE_CHAR* destination);

// Debug output: "~text~", with what cannot be printed as [hex].
void ustr_fprint(const UNICODE_CHAR* text, FILE* file);

// Functions for 8-bit strings that the C library lacks. Whitespace means the bytes 9 to 13 and 32.
#pragma once

// Searches the first `count` bytes of the text. Returns nullptr if `wanted` is not found.
const char* strnstr(const char* text, const char* wanted, int count);

// These remove whitespace at one end. `length` must be the length of the text. A text that is only whitespace is left
// unchanged.
void strtrim_left(char* text, int length);
void strtrim_right(char* text, int length);

// These copy the first `count` bytes, including any NULs, and append a NUL. strcollapse_spaces_n replaces each run of
// whitespace with its first byte, and strremove_spaces removes all whitespace. The destination must have room for
// count + 1 bytes. If `count` is 0, nothing is written, not even the NUL.
void strcollapse_spaces_n(const char* source, char* destination, int count);
void strremove_spaces(const char* source, char* destination, int count);

char* strReverse(char* text);  // reverses the text in place, and returns it

// Reverses each token of a text: "10.20" with the separator "." becomes "01.02.". Writes `separators` after each token
// in `out`, which must be large enough and filled with zeros. Returns `out`. Overwrites the text itself.
char* strReverseTokens(char* text, const char* separators, char* out);

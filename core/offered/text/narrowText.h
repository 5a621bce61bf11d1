// Functions for 8-bit texts that the C library lacks. White space means the bytes 9 to 13 and 32.
#pragma once

// Looks for `wanted` in the first `count` bytes of the text. Null: it is not there.
const char* strnstr(const char* text, const char* wanted, int count);

// These remove white space at one end. `length` must be the length of the text. A text that is only white space does
// not change.
void strtrim_left(char* text, int length);
void strtrim_right(char* text, int length);

// These copy the first `count` bytes, zeros included, and add a zero. Of several white bytes in a row,
// strcollapse_spaces_n copies only the first one; strremove_spaces copies none. The destination needs room for one byte
// more. If `count` is 0, nothing is written, not even the zero.
void strcollapse_spaces_n(const char* source, char* destination, int count);
void strremove_spaces(const char* source, char* destination, int count);

char* strReverse(char* text);  // reverses the text in place, and returns it

// Reverses each token of a text: "10.20" with the separator "." gives "01.02.". All of `separators` follow each token
// in `out`, which must be large enough and filled with zeros. Returns `out`. The text itself is destroyed.
char* strReverseTokens(char* text, const char* separators, char* out);

// 8-bit texts in buffers of their callers: what the C library leaves out. White space is the bytes 9 to 13 and 32.
#pragma once

// The first place of the wanted text wholly within the first count bytes, or null. (Its own name in some C libraries.)
const char* strnstr(const char* text, const char* wanted, int count);

// Trim in place; the length is the text's own. White space alone stays as it is.
void strtrim_left(char* text, int length);
void strtrim_right(char* text, int length);

// Exactly count bytes, zero bytes among them; the destination needs room for one more.
void strcollapse_spaces_n(const char* source, char* destination, int count);  // one of every run of white space
void strremove_spaces(const char* source, char* destination, int count);

char* strReverse(char* text);

// Reverses the characters of each token. Writes each followed by the separators to a buffer that is zeroed and large
// enough, and answers it; the text is cut up.
char* strReverseTokens(char* text, const char* separators, char* out);

// Reads hexadecimal numbers.
#pragma once

// Reads all hexadecimal digits of the text as one number, and ignores other characters. Only the last eight digits
// count. Returns 0 if there are none.
int hex_to_int(const char* text);

// Numbers written in hexadecimal digits.
#pragma once

// All hexadecimal digits of the text as one number of 32 bits; other characters are skipped.
int hex_to_int(const char* text);

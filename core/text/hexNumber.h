// Reads hexadecimal numbers.
#pragma once

// Joins all hexadecimal digits of the text into one number, and skips other characters. Of more than eight digits the
// last eight count. Without any digit the result is 0.
int hex_to_int(const char* text);

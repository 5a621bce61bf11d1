// The characters that a key of the dial pad gives while a text is typed: each further tap gives the next one.
#pragma once

#include <string_view>

constexpr int INPUT_METHODS = 17;  // one for each language or group of languages (multiTap.def)

enum MultiTapRow { MULTITAP_UPPER = 0, MULTITAP_LOWER = 1, MULTITAP_DIGITS = 2 };

// The characters in the order of the taps. Keys 0 to 9 are the digits, 10 is star, 11 is pound. `row` is a MultiTapRow.
// Empty for an unknown key or row; an unknown input method counts as method 0.
std::u16string_view multiTapCharacters(int inputMethod, int key, int row);

// The characters for fields that take every ASCII character. Empty for an unknown key.
std::u16string_view asciiTapCharacters(int key);

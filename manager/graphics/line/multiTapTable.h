// The characters of the dial pad for multi-tap typing: each further tap on a key selects its next character.
#pragma once

#include <string_view>

constexpr int INPUT_METHODS = 17;  // one for each language or group of languages (multiTap.def)

enum MultiTapRow { MULTITAP_UPPER = 0, MULTITAP_LOWER = 1, MULTITAP_DIGITS = 2 };

// Returns the characters of a key in the order of the taps. Keys 0 to 9 are the digits, 10 is star, 11 is pound. `row`
// is a MultiTapRow. Returns an empty text for an unknown key or row. An unknown input method is treated as method 0.
std::u16string_view multiTapCharacters(int inputMethod, int key, int row);

// The same for fields that accept all ASCII characters.
std::u16string_view asciiTapCharacters(int key);

// The characters behind the dial-pad keys in each input method.
#pragma once

#include <string_view>

constexpr int INPUT_METHODS = 17;

enum MultiTapRow { MULTITAP_UPPER = 0, MULTITAP_LOWER = 1, MULTITAP_DIGITS = 2 };

// In the order of the taps. Keys 0 to 9 are the digits, 10 star, 11 pound; an input method beyond the table is method
// 0; another key or row is empty.
std::u16string_view multiTapCharacters(int inputMethod, int key, int row);

// For fields that take every ASCII character: one list a key.
std::u16string_view asciiTapCharacters(int key);

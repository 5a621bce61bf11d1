// The "format" of an input field: which characters the user may enter. "NNN" wants three digits, "*M" anything in
// capitals, "2N\:2N" a time.
//
//     A   a capital letter or punctuation      a   a small letter or punctuation
//     X   as A, or a digit                     x   as a, or a digit
//     M   any character, made a capital        m   any character, made small
//     N   a digit                              f   no character, so no text fits
//     \:  the character behind "\"; it is added if the user has not typed it
//
// "*" before any letter means one or more of its characters, a number before it exactly so many.
#pragma once

#include <optional>
#include <string>
#include <string_view>

bool isValidFormat(std::string_view format);  // false also for an empty format

// Returns the text in the form that the format asks for; none: the text does not fit. Every text fits as it is if the
// format is empty or not valid, or if the text has characters beyond ASCII.
std::optional<std::u16string> reformatString(std::u16string_view text, std::string_view format);

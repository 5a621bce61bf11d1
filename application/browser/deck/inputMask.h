// The "format" of an input field: which characters the user may enter. "NNN" allows three digits, "*M" anything in
// capitals, "2N\:2N" a time.
//
//     A, a   capital or small letters and punctuation        N   digits
//     X, x   the same and digits                             M, m   anything, made capital or small
//     *N     one or more of them                             3N   three of them
//     \:     this character; it is added if the user has not typed it
#pragma once

#include <optional>
#include <string>
#include <string_view>

bool isValidFormat(std::string_view format);

// Returns the text in the form that the format asks for; none: the text does not fit. Every text fits as it is if the
// format is empty, or if the text has letters beyond ASCII.
std::optional<std::u16string> reformatString(std::u16string_view text, std::string_view format);

// The "format" of an input field: the characters that the user may enter. "NNN" requires three digits, "*M" any text,
// converted to upper case, "2N\:2N" a time.
//
//     A   an upper-case letter or punctuation      a   a lower-case letter or punctuation
//     X   as A, or a digit                         x   as a, or a digit
//     M   any character, in upper case             m   any character, in lower case
//     N   a digit                                  f   no character, so no text matches
//     \:  the character after "\", which is added if the user has not typed it
//
// "*" before a letter means one or more of its characters, a number before it exactly that many.
#pragma once

#include <optional>
#include <string>
#include <string_view>

bool isValidFormat(std::string_view format);  // returns false for an empty format

// Returns the text as the format requires, or std::nullopt if it does not match. Returns any text unchanged if the
// format is empty or invalid, or if the text contains non-ASCII characters.
std::optional<std::u16string> reformatString(std::u16string_view text, std::string_view format);

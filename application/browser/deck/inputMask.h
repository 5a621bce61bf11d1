// What an input field takes, as its author's "format" says: "NNN" three digits, "*M" anything in capitals, "2N\:2N" a
// time. A character behind "\" stands in the result whether it was typed or not.
//
//     A, a   capital or small letters and punctuation        N   digits
//     X, x   the same and digits                             M, m   anything, made capital or small
//     *N     one or more of them                             3N   three of them
#pragma once

#include <optional>
#include <string>
#include <string_view>

bool isValidFormat(std::string_view format);

// The text as the format wants it; none if it does not fit. Without a format, or with a letter that is not ASCII, every
// text fits as it is.
std::optional<std::u16string> reformatString(std::u16string_view text, std::string_view format);

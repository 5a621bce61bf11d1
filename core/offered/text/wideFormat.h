// A printf for wide texts, in which "%s" always stands for a wide text. It cannot print floating-point numbers.
#pragma once

#include <cstdarg>
#include <functional>
#include <string_view>

// Gets the output piece by piece. A result other than 0 stops the formatting.
using WideSink = std::function<int(std::wstring_view)>;

// Returns how many characters it has given to `sink`.
int wfmtEngine(const wchar_t* format, va_list arguments, const WideSink& sink);

// Write into a buffer, which must have room for the whole text and a zero. Return the number of characters. -1: a
// pointer is null.
int wfmtVsprintf(wchar_t* destination, const wchar_t* format, va_list arguments);
int wfmtSprintf(wchar_t* destination, const wchar_t* format, ...);

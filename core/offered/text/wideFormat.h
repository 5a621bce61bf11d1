// A printf for wide strings, in which "%s" always takes a wide string. Does not support floating-point numbers.
#pragma once

#include <cstdarg>
#include <functional>
#include <string_view>

// Called for each part of the output. A result other than 0 stops the formatting.
using WideSink = std::function<int(std::wstring_view)>;

// Returns the number of characters passed to `sink`.
int wfmtEngine(const wchar_t* format, va_list arguments, const WideSink& sink);

// Write to a buffer, which must have room for the text and its terminating NUL. Return the number of characters, or -1
// if a pointer is nullptr.
int wfmtVsprintf(wchar_t* destination, const wchar_t* format, va_list arguments);
int wfmtSprintf(wchar_t* destination, const wchar_t* format, ...);

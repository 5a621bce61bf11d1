// The phone's own wide printf: here "%s" takes a wide text, whatever the C library does. No floating-point numbers.
#pragma once

#include <cstdarg>
#include <functional>
#include <string_view>

// Takes the output piece by piece; any answer but 0 stops the formatting.
using WideSink = std::function<int(std::wstring_view)>;

// Answers the number of characters produced.
int wfmtEngine(const wchar_t* format, va_list arguments, const WideSink& sink);

// Into a buffer that must hold the whole text and its terminator; -1 without a buffer or a format.
int wfmtVsprintf(wchar_t* destination, const wchar_t* format, va_list arguments);
int wfmtSprintf(wchar_t* destination, const wchar_t* format, ...);

// Formats like printf, and returns a string of any length.
#pragma once

#include <cstdarg>
#include <string>

std::string formatText(const char* format, ...) __attribute__((format(printf, 1, 2)));
std::string formatTextList(const char* format, va_list values) __attribute__((format(printf, 1, 0)));

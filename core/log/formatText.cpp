#include "core/log/formatText.h"

#include <cstdio>

std::string formatTextList(const char* format, va_list values) {
    va_list again;
    va_copy(again, values);
    const int length = std::vsnprintf(nullptr, 0, format, again);
    va_end(again);
    if (length <= 0)
        return {};
    std::string text(length, '\0');
    std::vsnprintf(text.data(), text.size() + 1, format, values);
    return text;
}

std::string formatText(const char* format, ...) {
    va_list values;
    va_start(values, format);
    std::string text = formatTextList(format, values);
    va_end(values);
    return text;
}

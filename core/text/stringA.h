// A string of 8-bit characters. Most code uses std::string instead.
#pragma once

#include "core/text/stringBase.h"

namespace Utils {

class CStringA : public StringBase<CStringA, char> {
public:
    CStringA() = default;
    CStringA(const char* text) : StringBase(orEmpty(text)) {}
    CStringA(const char* text, int count);  // the first `count` characters, or all of a shorter text
    CStringA(std::string_view text) : StringBase(text) {}
    CStringA(const std::string& text) : StringBase(text) {}
    explicit CStringA(char character) : StringBase(View(&character, 1)) {}
    explicit CStringA(int value) : CStringA(std::to_string(value)) {}
    explicit CStringA(unsigned value) : CStringA(std::to_string(value)) {}
    CStringA(float value, int decimals);

    // Converts to Latin-1, not UTF-8. Drops characters above 255.
    static CStringA FromWide(const wchar_t* text);

    using StringBase::Assign;
    CStringA& Assign(const char* bytes, int count);  // may include NUL bytes

    // Return the text before or after the first occurrence of the pattern, or an empty string if there is none.
    CStringA Before(const char* pattern) const;
    CStringA After(const char* pattern) const;

    // Copies the text from `start` to the next delimiter into `out`, and returns the position after the delimiter. If
    // there is no further delimiter, copies the rest of the text and returns -1.
    int ReadUntil(int start, char delimiter, CStringA& out) const;

    CStringA& Format(const char* format, ...) __attribute__((format(printf, 2, 3)));

    // These return -1 if IsNumeric() is false, as for "" or "12 s". ToInt and ToLong clamp numbers that are out of
    // range.
    int ToInt() const;
    long ToLong() const;
    float ToFloat() const;
};

}  // namespace Utils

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

    // In Latin-1, not UTF-8. Characters above 255 are left out.
    static CStringA FromWide(const wchar_t* text);

    using StringBase::Assign;
    CStringA& Assign(const char* bytes, int count);  // copies all these bytes, also zeros

    // The text before or after the first occurrence of a pattern. Also empty if the pattern does not occur.
    CStringA Before(const char* pattern) const;
    CStringA After(const char* pattern) const;

    // Copies the text from `start` up to a delimiter into `out`. Returns the position after the delimiter. -1: there is
    // no further delimiter, and `out` has the rest of the text.
    int ReadUntil(int start, char delimiter, CStringA& out) const;

    CStringA& Format(const char* format, ...) __attribute__((format(printf, 2, 3)));

    // These return -1 when IsNumeric() is false, as for "" or "12 s". ToInt and ToLong clamp a number out of range.
    int ToInt() const;
    long ToLong() const;
    float ToFloat() const;
};

}  // namespace Utils

// The phone's 8-bit string: file names, web requests, log lines.
#pragma once

#include "core/text/stringBase.h"

namespace Utils {

class CStringA : public StringBase<CStringA, char> {
public:
    CStringA() = default;
    CStringA(const char* text) : StringBase(orEmpty(text)) {}
    CStringA(const char* text, int count);  // fewer when the text is shorter
    CStringA(std::string_view text) : StringBase(text) {}
    CStringA(const std::string& text) : StringBase(text) {}
    explicit CStringA(char character) : StringBase(View(&character, 1)) {}
    explicit CStringA(int value) : CStringA(std::to_string(value)) {}
    explicit CStringA(unsigned value) : CStringA(std::to_string(value)) {}
    CStringA(float value, int decimals);

    // Every character up to 255 as the byte of that value; the others are left out.
    static CStringA FromWide(const wchar_t* text);

    using StringBase::Assign;
    CStringA& Assign(const char* bytes, int count);  // exactly, with the zero bytes among them

    CStringA Before(const char* pattern) const;  // both empty when the pattern does not occur
    CStringA After(const char* pattern) const;

    // Copies from a position up to a delimiter, and answers where to go on; -1 when the text ends first.
    int ReadUntil(int start, char delimiter, CStringA& out) const;

    CStringA& Format(const char* format, ...) __attribute__((format(printf, 2, 3)));

    // -1 when the text is not numeric.
    int ToInt() const;
    long ToLong() const;
    float ToFloat() const;
};

}  // namespace Utils

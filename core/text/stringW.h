// A string of wide characters (UTF-32), for XML documents. Most code uses std::wstring or std::u16string instead.
#pragma once

#include <concepts>
#include <cstdint>
#include <span>

#include "core/text/stringA.h"
#include "core/text/stringBase.h"

namespace Utils {

class CStringW : public StringBase<CStringW, wchar_t> {
public:
    CStringW() = default;
    CStringW(const wchar_t* text) : StringBase(orEmpty(text)) {}
    CStringW(const wchar_t* text, int count);  // the first `count` characters, or all of a shorter text
    CStringW(std::wstring_view text) : StringBase(text) {}
    CStringW(const std::wstring& text) : StringBase(text) {}
    explicit CStringW(const char* text) : CStringW(FromNarrow(text)) {}
    explicit CStringW(wchar_t character) : StringBase(View(&character, 1)) {}
    explicit CStringW(int value, bool hexadecimal = false);  // hexadecimal: with "0x" in front
    explicit CStringW(unsigned value) : CStringW(std::to_wstring(value)) {}
    explicit CStringW(double value, int decimals = 6);  // 0 decimals count as 6

    static CStringW FromNarrow(std::string_view text);  // each byte becomes the character with its value
    static CStringW FromNarrow(const char* text) { return FromNarrow(std::string_view(text ? text : "")); }
    static CStringW FromUtf8(std::string_view text);  // if the text is not UTF-8, the same as FromNarrow
    static CStringW FromUtf8(const char* text) { return FromUtf8(std::string_view(text ? text : "")); }

    using StringBase::Assign;
    CStringW& Assign(const std::same_as<char> auto* text) { return *this = FromNarrow(text); }

    wchar_t CharAt(int position) const { return GetAt(position); }
    int FindChar(wchar_t character, int start = 0) const { return Find(character, start); }
    bool StartsWith(const wchar_t* text) const { return m_text.starts_with(orEmpty(text)); }
    bool EndsWith(const wchar_t* text) const { return m_text.ends_with(orEmpty(text)); }
    CStringW Right(unsigned start) const { return Mid(start); }  // despite its name, from this position to the end
    // The text between the first `open` and the next `close`; empty if one of them is missing.
    CStringW ExtractBetween(wchar_t open, wchar_t close) const { return Between(open, close); }
    CStringW Digits() const;  // the characters 0 to 9 alone
    CStringW& Reverse();

    // "%s" stands for a UTF-8 text, "%ls" for a wide one.
    CStringW& Format(const wchar_t* format, ...);

    // These return -1 when the text is not a number (IsNumeric).
    int ToInt() const;
    float ToFloat() const;

    // Reads hexadecimal numbers with blanks between them. A word that is no number counts as 0. If the text has fewer
    // words than there are values, the last values stay as they are.
    void ParseHexList(std::span<uint32_t> values) const;
};

}  // namespace Utils

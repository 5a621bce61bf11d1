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
    explicit CStringW(int value, bool hexadecimal = false);  // `hexadecimal` adds the prefix "0x"
    explicit CStringW(unsigned value) : CStringW(std::to_wstring(value)) {}
    explicit CStringW(double value, int decimals = 6);  // 0 decimals are treated as 6

    static CStringW FromNarrow(std::string_view text);  // from Latin-1
    static CStringW FromNarrow(const char* text) { return FromNarrow(std::string_view(text ? text : "")); }
    static CStringW FromUtf8(std::string_view text);  // same as FromNarrow if the text is not valid UTF-8
    static CStringW FromUtf8(const char* text) { return FromUtf8(std::string_view(text ? text : "")); }

    using StringBase::Assign;
    CStringW& Assign(const std::same_as<char> auto* text) { return *this = FromNarrow(text); }

    wchar_t CharAt(int position) const { return GetAt(position); }
    int FindChar(wchar_t character, int start = 0) const { return Find(character, start); }
    bool StartsWith(const wchar_t* text) const { return m_text.starts_with(orEmpty(text)); }
    bool EndsWith(const wchar_t* text) const { return m_text.ends_with(orEmpty(text)); }
    CStringW Right(unsigned start) const { return Mid(start); }  // despite its name, the text from `start` to the end
    CStringW ExtractBetween(wchar_t open, wchar_t close) const { return Between(open, close); }
    CStringW Digits() const;  // returns only the characters 0 to 9
    CStringW& Reverse();

    // "%s" takes a UTF-8 string, and "%ls" a wide one.
    CStringW& Format(const wchar_t* format, ...);

    // These return -1 if IsNumeric() is false.
    int ToInt() const;
    float ToFloat() const;

    // Reads hexadecimal numbers separated by spaces. A word that is not a number is treated as 0. If the text has too
    // few words, the remaining values are unchanged.
    void ParseHexList(std::span<uint32_t> values) const;
};

}  // namespace Utils

#include "core/text/stringW.h"

#include <cstdarg>
#include <cstdio>
#include <cstdlib>
#include <cwchar>
#include <sstream>

#include "core/text/clampedInt.h"
#include "core/text/convertUtf.h"

namespace Utils {

CStringW::CStringW(const wchar_t* text, int count) {
    if (text && count > 0)
        m_text.assign(text, wcsnlen(text, count));
}

CStringW::CStringW(int value, bool hexadecimal) {
    Format(hexadecimal ? L"0x%x" : L"%d", value);
}

CStringW::CStringW(double value, int decimals) {
    Format(L"%.*f", decimals > 0 ? decimals : 6, value);
}

CStringW CStringW::FromNarrow(std::string_view text) {
    CStringW wide;
    for (const char byte : text)
        wide.m_text += static_cast<unsigned char>(byte);
    return wide;
}

CStringW CStringW::FromUtf8(std::string_view text) {
    CStringW wide;
    wide.m_text.resize(text.size());
    const char* source = text.data();
    wchar_t* end = wide.m_text.data();
    if (ConvertUTF8toUTF32(source, source + text.size(), end, end + text.size(), lenientConversion) != conversionOK)
        return FromNarrow(text);
    wide.m_text.resize(end - wide.m_text.data());
    return wide;
}

CStringW CStringW::Digits() const {
    CStringW digits;
    std::copy_if(m_text.begin(), m_text.end(), std::back_inserter(digits.m_text), isDecDigit);
    return digits;
}

CStringW& CStringW::Reverse() {
    std::reverse(m_text.begin(), m_text.end());
    return *this;
}

CStringW& CStringW::Format(const wchar_t* format, ...) {
    wchar_t* text = nullptr;
    size_t length = 0;
    FILE* stream = open_wmemstream(&text, &length);
    if (!stream)
        return *this;
    va_list arguments;
    va_start(arguments, format);
    std::vfwprintf(stream, format, arguments);
    va_end(arguments);
    std::fclose(stream);
    m_text.assign(text, length);
    std::free(text);
    return *this;
}

int CStringW::ToInt() const {
    return IsNumeric() ? clampedInt(std::wcstol(c_str(), nullptr, 10)) : -1;
}

float CStringW::ToFloat() const {
    return IsNumeric() ? std::wcstof(c_str(), nullptr) : -1;
}

void CStringW::ParseHexList(std::span<uint32_t> values) const {
    std::wistringstream words(m_text);
    std::wstring word;
    for (auto value = values.begin(); value != values.end() && words >> word; ++value)
        *value = static_cast<uint32_t>(std::wcstoul(word.c_str(), nullptr, 16));
}

}  // namespace Utils

#include "core/text/stringA.h"

#include <cstdarg>
#include <cstdio>
#include <cstdlib>
#include <cstring>

#include "core/text/clampedInt.h"

namespace Utils {

CStringA::CStringA(const char* text, int count) {
    if (text && count > 0)
        m_text.assign(text, strnlen(text, count));
}

CStringA::CStringA(float value, int decimals) {
    Format("%.*f", decimals, value);
}

CStringA CStringA::FromWide(const wchar_t* text) {
    CStringA narrow;
    for (; text && *text; ++text)
        if (static_cast<unsigned>(*text) <= 0xFF)
            narrow.m_text += static_cast<char>(*text);
    return narrow;
}

CStringA& CStringA::Assign(const char* bytes, int count) {
    m_text = bytes && count > 0 ? std::string(bytes, count) : std::string();
    return *this;
}

CStringA CStringA::Before(const char* pattern) const {
    const int found = Find(pattern);
    return found < 0 ? CStringA() : Left(found);
}

CStringA CStringA::After(const char* pattern) const {
    const int found = Find(pattern);
    return found < 0 ? CStringA() : Mid(static_cast<unsigned>(found + std::strlen(pattern)));
}

int CStringA::ReadUntil(int start, char delimiter, CStringA& out) const {
    if (!contains(start)) {
        out.Empty();
        return -1;
    }
    const int end = Find(delimiter, start);
    out = end < 0 ? Mid(static_cast<unsigned>(start)) : Mid(start, end - start);
    return end < 0 ? -1 : end + 1;
}

CStringA& CStringA::Format(const char* format, ...) {
    va_list arguments, again;
    va_start(arguments, format);
    va_copy(again, arguments);
    const int length = std::vsnprintf(nullptr, 0, format, arguments);
    std::string text(std::max(length, 0), '\0');
    std::vsnprintf(text.data(), text.size() + 1, format, again);
    va_end(again);
    va_end(arguments);
    m_text = std::move(text);  // last, since an argument may point into this string
    return *this;
}

int CStringA::ToInt() const {
    return clampedInt(ToLong());
}

long CStringA::ToLong() const {
    return IsNumeric() ? std::strtol(c_str(), nullptr, 10) : -1;
}

float CStringA::ToFloat() const {
    return IsNumeric() ? std::strtof(c_str(), nullptr) : -1;
}

}  // namespace Utils

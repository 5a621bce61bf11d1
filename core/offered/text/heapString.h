// The small 8-bit string of registration, signalling and server lists. It holds up to 4095 characters and refuses more.
#pragma once

#include <string>
#include <string_view>

class CString {
public:
    static constexpr size_t MAX_LENGTH = 4095;

    CString() = default;
    CString(const char* text) { Append(text); }
    CString& operator=(const char* text) {
        Copy(text);
        return *this;
    }

    void Copy(const char* text);    // a text that is too long leaves the string empty; null leaves it as it was
    void Append(const char* text);  // a text that is too long, or null, is left out
    CString& Assign(const char* text) { return *this = text; }
    CString& Assign(const CString& other) { return *this = other; }
    void ZeroBuffer();  // nothing of the text stays in memory: passwords live here too

    bool IsEmpty() const { return m_text.empty(); }
    int GetLength() const { return static_cast<int>(m_text.size()); }
    const char* GetBuffer() const { return m_text.c_str(); }

    bool operator==(const CString&) const = default;
    bool operator==(const char* text) const { return Compare(text); }
    bool Equals(const CString& other) const { return *this == other; }
    bool NotEquals(const CString& other) const { return *this != other; }
    bool Compare(const char* text) const { return m_text == (text ? text : ""); }  // true: equal

private:
    std::string m_text;
};

// A string of up to 4095 8-bit characters.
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

    void Copy(const char* text);    // a text that is too long makes the string empty; nullptr has no effect
    void Append(const char* text);  // no effect if the result would be too long or the text is nullptr
    CString& Assign(const char* text) { return *this = text; }
    CString& Assign(const CString& other) { return *this = other; }
    void ZeroBuffer();  // clears the string and overwrites its memory, for passwords

    bool IsEmpty() const { return m_text.empty(); }
    int GetLength() const { return static_cast<int>(m_text.size()); }
    const char* GetBuffer() const { return m_text.c_str(); }

    bool operator==(const CString&) const = default;
    bool operator==(const char* text) const { return Compare(text); }
    bool Equals(const CString& other) const { return *this == other; }
    bool NotEquals(const CString& other) const { return *this != other; }
    bool Compare(const char* text) const { return m_text == (text ? text : ""); }  // true if equal

private:
    std::string m_text;
};

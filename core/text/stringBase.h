// The base class of CStringA and CStringW: a wrapper of std::basic_string with the interface that older code uses.
//
// Positions count from 0; -1 means "not found". nullptr is treated as an empty text, except that no string contains it
// or is equal to it.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>

#include "core/text/characterClass.h"

namespace Utils {

template <typename Self, typename Char>
class StringBase {
public:
    using View = std::basic_string_view<Char>;

    int GetLength() const { return static_cast<int>(m_text.size()); }
    bool IsEmpty() const { return m_text.empty(); }
    const Char* c_str() const { return m_text.c_str(); }
    const Char* GetBuffer() const { return m_text.c_str(); }
    const std::basic_string<Char>& str() const { return m_text; }
    operator View() const { return m_text; }

    // Returns a buffer for writing up to n characters. Call SetLength afterwards with their number. Returns nullptr if
    // n is 0 or less.
    Char* GetBuffer(int n) {
        if (n <= 0)
            return nullptr;
        m_text.resize(std::max<size_t>(n, m_text.size()));
        return m_text.data();
    }
    void SetLength(int n) {  // no effect if n is 0 or less: use Empty() instead
        if (n > 0)
            m_text.resize(n);
    }
    void Empty() { m_text.clear(); }

    Self& Assign(const Char* text) {
        m_text = std::basic_string<Char>(orEmpty(text));  // a copy, since `text` may point into this string
        return self();
    }
    Self& Append(const Char* text) {
        m_text += std::basic_string<Char>(orEmpty(text));
        return self();
    }
    Self& Assign(const Self& other) { return self() = other; }
    Self& Append(const Self& other) { return *this += other; }
    Self& AppendChar(Char character) {
        m_text += character;
        return self();
    }
    Self& operator+=(const Char* text) { return Append(text); }
    Self& operator+=(const Self& other) {
        m_text += other.m_text;
        return self();
    }
    Self& operator+=(Char character) { return AppendChar(character); }

    friend Self operator+(Self left, const Self& right) { return std::move(left += right); }
    friend Self operator+(Self left, const Char* right) { return std::move(left += right); }
    friend Self operator+(Self left, Char right) { return std::move(left += right); }
    friend Self operator+(const Char* left, const Self& right) { return Self(left) += right; }
    friend Self operator+(Char left, const Self& right) { return Self(left) += right; }

    bool Equals(const Char* text) const { return text && m_text == text; }
    bool Equals(const Self& other) const { return m_text == other.m_text; }
    bool NotEquals(const auto& other) const { return !Equals(other); }
    friend bool operator==(const Self& left, const Self& right) { return left.m_text == right.m_text; }
    friend bool operator==(const Self& left, const Char* right) { return left.Equals(right); }
    friend auto operator<=>(const Self& left, const Self& right) { return left.m_text <=> right.m_text; }

    Char GetAt(int position) const { return contains(position) ? m_text[position] : Char(); }
    Char operator[](int position) const { return GetAt(position); }
    // A NUL truncates the string there. Returns the position, or -1 if it does not exist.
    int SetAt(int position, Char character) {
        if (!contains(position))
            return -1;
        if (character)
            m_text[position] = character;
        else
            m_text.resize(position);
        return position;
    }
    void Fill(Char character) { std::fill(m_text.begin(), m_text.end(), character); }
    int Delete(int position, int count) {  // returns 0 if there was nothing to delete, otherwise 1
        if (!contains(position) || count <= 0)
            return 0;
        m_text.erase(position, count);
        return 1;
    }

    int Find(const Char* pattern, int start = 0) const {
        return pattern && contains(start) ? position(m_text.find(pattern, start)) : -1;
    }
    int Find(Char character, int start = 0) const {
        return contains(start) ? position(m_text.find(character, start)) : -1;
    }
    int ReverseFind(Char character) const { return position(m_text.rfind(character)); }
    bool Contains(const Char* pattern) const { return Find(pattern) >= 0; }

    Self Left(unsigned count) const { return make(View(m_text).substr(0, count)); }
    Self Mid(unsigned start) const { return start < m_text.size() ? make(View(m_text).substr(start)) : Self(); }
    Self Mid(int start, int count) const {
        start = std::max(start, 0);
        return contains(start) && count >= 0 ? make(View(m_text).substr(start, count)) : Self();
    }
    // Returns the text between the first `open` and the next `close`, or an empty string if one of them is missing.
    Self Between(Char open, Char close) const {
        const size_t start = m_text.find(open);
        const size_t end = start == View::npos ? start : m_text.find(close, start + 1);
        return end == View::npos ? Self() : make(View(m_text).substr(start + 1, end - start - 1));
    }

    // These modify this string, and return it.
    Self& DropRight(unsigned count) {
        m_text.resize(m_text.size() - std::min<size_t>(count, m_text.size()));
        return self();
    }
    Self& MakeUpper() {  // only a to z
        for (Char& character : m_text)
            character = static_cast<Char>(toAsciiUpper(character));
        return self();
    }
    Self& MakeLower() {  // only A to Z
        for (Char& character : m_text)
            character = static_cast<Char>(toAsciiLower(character));
        return self();
    }
    Self& Trim() {  // removes spaces and control characters at both ends
        const auto isVisible = [](Char character) { return static_cast<Unsigned>(character) > ' '; };
        m_text.erase(std::find_if(m_text.rbegin(), m_text.rend(), isVisible).base(), m_text.end());
        m_text.erase(m_text.begin(), std::find_if(m_text.begin(), m_text.end(), isVisible));
        return self();
    }
    Self& Replace(const Char* from, const Char* to) {
        const std::basic_string<Char> wanted(orEmpty(from)), inserted(orEmpty(to));
        if (wanted.empty())
            return self();
        for (size_t at = 0; (at = m_text.find(wanted, at)) != View::npos; at += inserted.size())
            m_text.replace(at, wanted.size(), inserted);
        return self();
    }

    // Returns true for "12", "-12" and "1.2.3", and false for "", ".5" and "5.".
    bool IsNumeric() const {
        for (size_t i = 0; i < m_text.size(); ++i) {
            const bool last = i + 1 == m_text.size();
            if (!isDecDigit(m_text[i]) && (last || m_text[i] != (i == 0 ? '-' : '.')))
                return false;
        }
        return !m_text.empty();
    }

protected:
    using Unsigned = std::make_unsigned_t<Char>;

    StringBase() = default;
    explicit StringBase(View text) : m_text(text) {}

    static View orEmpty(const Char* text) { return text ? View(text) : View(); }
    static int position(size_t found) { return found == View::npos ? -1 : static_cast<int>(found); }
    bool contains(int position) const { return position >= 0 && position < GetLength(); }

    std::basic_string<Char> m_text;

private:
    static Self make(View text) {
        Self result;
        result.m_text = text;
        return result;
    }
    Self& self() { return static_cast<Self&>(*this); }
};

}  // namespace Utils

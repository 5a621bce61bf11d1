// Splits the text of an XML document for CMarkup: finds the words inside a tag, and the ends of tags, comments and the
// like.
#pragma once

#include <string>
#include <string_view>

namespace XML {

struct Token {
    size_t start = 0;        // where `text` begins in the document
    std::wstring_view text;  // without quotes
    bool quoted = false;

    explicit operator bool() const { return quoted || !text.empty(); }  // false: the document has ended
    bool is(wchar_t character) const { return !quoted && text.size() == 1 && text[0] == character; }
};

class MarkupScanner {
public:
    static constexpr size_t NOT_FOUND = std::wstring_view::npos;

    MarkupScanner(std::wstring_view document, size_t position) : m_document(document), m_position(position) {}

    // Reads the next part of a tag: a quoted text, a word, or a single character such as "=" or ">". Without a closing
    // quote, a quoted text is all the rest of the document.
    Token next();

    // Returns the place behind the tag in which the scanner stands. NOT_FOUND: the tag never ends.
    size_t tagEnd();

    // Does the same for a comment, CDATA section, processing instruction or document type declaration. The scanner must
    // stand at its beginning.
    size_t nodeEnd();

private:
    size_t behind(std::wstring_view terminator) const;
    size_t declarationEnd();

    std::wstring_view m_document;
    size_t m_position;
};

// Replace special characters such as "<" by entities such as "&lt;", and back. escapeAttribute also replaces quotes.
std::wstring escapeText(std::wstring_view text);
std::wstring escapeAttribute(std::wstring_view text);
std::wstring unescape(std::wstring_view text);

}  // namespace XML
